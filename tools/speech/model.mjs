// Runs the voice model for voice.py. Each line of its input is a JSON object with tokens, style and speed; each line of its
// output holds the sound's 32-bit samples as base64.
//
//   node model.mjs <folder of the npm packages> <model.onnx>
import { createRequire } from "node:module";
import { createInterface } from "node:readline";

const [packages, model] = process.argv.slice(2);
const { InferenceSession, Tensor } = createRequire(`${packages}/`)("onnxruntime-node");
const session = await InferenceSession.create(model, { intraOpNumThreads: 1, interOpNumThreads: 1 });

for await (const line of createInterface({ input: process.stdin })) {
  const { tokens, style, speed } = JSON.parse(line);
  const { audio } = await session.run({
    tokens: new Tensor("int64", BigInt64Array.from(tokens, BigInt), [1, tokens.length]),
    style: new Tensor("float32", Float32Array.from(style), [1, style.length]),
    speed: new Tensor("float32", Float32Array.of(speed), [1]),
  });
  const { buffer, byteOffset, byteLength } = audio.data;
  console.log(Buffer.from(buffer, byteOffset, byteLength).toString("base64"));
}
