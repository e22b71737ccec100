/*
 * Reads chat subjects from XML and merges them into one list, in which a record is found by its
 * subject's position and its own id. Loading is a chain: the scene's file is parsed first, and
 * only then is the general one requested, because positions and renumbered ids depend on that
 * order. Listeners hear of each file once it is merged, so they may see a partial list. After
 * destroy() the weak scene is null, which turns any load that is still under way into a no-op.
 */
#include "game/multiplayer/ChatData.h"

#include "engine/ShellApi.h"
#include "engine/group/DisplayGroup.h"
#include "engine/managers/FileManager.h"
#include "engine/util/DataUtils.h"
#include "engine/util/Utils.h"
#include "platform/base/Loop.h"
#include "platform/data/numbers.h"

#include <algorithm>
#include <fmt/core.h>
#include <utility>

namespace game {

namespace {

int chatNumber(const Xml& element, std::string_view attribute) {
    return toInt(DataUtils::getNumber(element.attribute(attribute)));
}

ChatRecord readChatRecord(const Xml& element, int id, int replyId = 0) {
    ChatRecord record{element.text(), id, replyId, std::nullopt};
    if (const auto label = element.find("button"))
        record.button = ChatButton{*label, element.attribute("handler"), element.attribute("param")};
    return record;
}

ChatSubject readChatSubject(const Xml& element) {
    ChatSubject subject{element.attribute("id"), {}, {}};
    for (const Xml& msg : element.children("msg")) subject.msgs.push_back(readChatRecord(msg, chatNumber(msg, "id")));
    // A reply has no id in the file, so its position among the subject's replies serves as one,
    // counted from 1.
    int position = 0;
    for (const Xml& reply : element.children("reply"))
        subject.replies.push_back(readChatRecord(reply, ++position, chatNumber(reply, "replyId")));
    return subject;
}

// The result is a double so that adding to it cannot overflow.
double largestChatId(const std::vector<ChatRecord>& records) {
    return records.empty() ? 0 : std::ranges::max_element(records, {}, &ChatRecord::id)->id;
}

// The added records are renumbered to follow those held, and each reply stays with its message.
void mergeChatSubject(ChatSubject& held, ChatSubject added) {
    // Both maxima are taken before anything is appended, or each added record would shift the
    // next. If messages 1 and 2 are held, added messages 1 and 2 become 3 and 4, and a reply to
    // added message 1 then answers 3.
    const double lastMessage = largestChatId(held.msgs), lastReply = largestChatId(held.replies);
    for (ChatRecord& msg : added.msgs) {
        msg.id = toInt(msg.id + lastMessage);
        held.msgs.push_back(std::move(msg));
    }
    for (ChatRecord& reply : added.replies) {
        reply.id = toInt(reply.id + lastReply);
        reply.replyId = toInt(reply.replyId + lastMessage);
        held.replies.push_back(std::move(reply));
    }
}

} // namespace

std::string ChatData::getFullUrl(const DisplayGroup& scene, std::string_view fileName, std::string_view prefix) {
    const bool isData = fileName.find(".xml") != fileName.npos;
    const std::string& base = isData ? scene.shellApi->dataPrefix() : scene.shellApi->assetPrefix();
    if (fileName.find(base) != fileName.npos) return std::string(fileName);
    return fmt::format("{}{}{}", base, prefix, fileName);
}

// --- Loading

void ChatData::loadData(DisplayGroup& scene, const std::string& url) {
    scene_ = &scene;
    loadFile(url, &ChatData::sceneFileLoaded, true); // Few scenes have subjects of their own.
}

void ChatData::loadFile(const std::string& url, void (ChatData::*onLoaded)(const Xml&), bool optional) {
    if (!scene_ || !scene_->shellApi) return;
    // A cached file is also delivered later, so `onLoaded` does not run inside this call.
    if (const Xml cached = scene_->shellApi->getFile(url)) later({this, onLoaded, cached});
    else scene_->shellApi->fileManager()->loadFile(url, {this, onLoaded}, {.optional = optional});
}

void ChatData::sceneFileLoaded(const Xml& file) {
    parse(file);
    // A listener of `loaded` may have destroyed this object during parse(), so the scene is
    // checked again.
    if (scene_) loadFile(getFullUrl(*scene_.get(), "multiplayer/chat.xml"), &ChatData::parse, false);
}

void ChatData::parse(const Xml& file) {
    if (!scene_) return;
    for (const Xml& element : file.children("subject")) {
        ChatSubject subject = readChatSubject(element);
        const auto held = std::ranges::find(subjects_, subject.subject, &ChatSubject::subject);
        // New subjects go to the end, since their position is the number that players exchange.
        // Inserting or sorting would change what an index means.
        if (held == subjects_.end()) subjects_.push_back(std::move(subject));
        else mergeChatSubject(*held, std::move(subject));
    }
    loaded.dispatchInTurns();
}

void ChatData::destroy() {
    scene_ = nullptr;
    subjects_.clear();
    loaded.removeAll();
}

// --- Reading

const std::vector<ChatSubject>& ChatData::data() {
    // Only the messages change places. Subjects keep their positions, and getObject() searches by
    // id, so numbers already sent still name the same texts.
    for (ChatSubject& subject : subjects_) subject.msgs = Utils::shuffleArray(std::move(subject.msgs));
    return subjects_;
}

ChatRecord ChatData::getObject(int subjectIndex, int id, int optionType) const {
    if (subjectIndex < 0 || subjectIndex >= std::ssize(subjects_)) return {};
    const ChatSubject& subject = subjects_[static_cast<size_t>(subjectIndex)];
    const std::vector<ChatRecord>& records = optionType == CHAT_OPTION_TYPE_MSG ? subject.msgs : subject.replies;
    const auto found = std::ranges::find(records, id, &ChatRecord::id);
    return found == records.end() ? ChatRecord{} : *found;
}

} // namespace game
