#pragma once
// Speech files. tools/speech/speak tags each MP3 that it makes with its text.

#include "check-content/contentFiles.h"

namespace check {

std::string speechPath(std::string_view language, const std::string& url);

// Returns what is wrong with the recording below "sound/speech/<language>/", or "". An empty text is not compared, and
// neither is a file without tags, which is a real recording.
std::string recordingFault(const Content&, std::string_view language, const std::string& url, const std::string& text);

// Returns whether "voices.txt" lists a voice.
bool isVoice(const Content&, std::string_view name);

// Checks the files that the lists in "speech/" name.
void examineSpeechLists(Content&);

} // namespace check
