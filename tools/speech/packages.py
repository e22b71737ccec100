"""The npm packages of the voice model's process. They are installed once for all copies of the project."""
import fcntl
import os
import shutil
import subprocess
import zlib
from pathlib import Path

CACHE = Path(os.environ.get("XDG_CACHE_HOME", Path.home() / ".cache")) / "islands-speech"


def npm_packages():
    """Returns the folder that holds node_modules. Raises OSError if they cannot be installed."""
    lists = [Path(__file__).with_name(name) for name in ("package.json", "package-lock.json")]
    folder = CACHE / f"packages-{zlib.crc32(lists[1].read_bytes()):08x}"
    folder.mkdir(parents=True, exist_ok=True)
    with open(folder / "lock", "w") as lock:
        fcntl.flock(lock, fcntl.LOCK_EX)  # Another run may be installing them.
        if not (folder / "complete").exists():
            for path in lists:
                shutil.copy(path, folder)
            npm = subprocess.run(["npm", "ci", "--ignore-scripts"], cwd=folder, capture_output=True, text=True)
            if npm.returncode:
                raise OSError(f"npm could not install the packages of {lists[0]}: {npm.stderr.strip()}")
            (folder / "complete").touch()
    return folder
