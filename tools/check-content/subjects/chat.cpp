// The texts that players choose from when they chat: the general file, and those of single scenes.

#include "check-content/checks.h"

#include <set>

namespace check {
namespace {

// Chat subjects join messages and replies by number: a reply's replyId names the id of a msg. The
// Format at the end pairs the rules for single elements, which chatOption completes for both
// kinds, with chatSubjects, which hands each subject to chatSubject for the checks that span
// elements. Ids are compared within one subject, so two subjects may use the same numbers.
std::vector<Rule> chatOption(Rule number) { return {std::move(number), {"@button"}, {"@handler"}, {"@param"}}; }

void chatSubject(const Place& root, pugi::xml_node subject) {
    // The place is built anew around the given node, so that a fault points at the message or
    // reply concerned and not at the root.
    const auto fault = [&](pugi::xml_node at, const std::string& what) {
        Place{root.content, root.file, at}.fault(what);
    };
    if (!subject.child("msg")) fault(subject, "the subject has no message");

    std::set<int> messages, answered;
    // The answered ids are gathered first, so that the loop over the messages can judge each at
    // once, wherever its replies stand.
    for (const pugi::xml_node reply : subject.children("reply")) answered.insert(reply.attribute("replyId").as_int());
    for (const pugi::xml_node msg : subject.children("msg")) {
        const int id = msg.attribute("id").as_int();
        if (!messages.insert(id).second) fault(msg, fmt::format("the subject has two messages with the id {}", id));
        if (!answered.contains(id)) fault(msg, "the message has no reply"); // "Reply" would lead to an empty menu.
    }
    // This has to follow the loop above, which fills `messages`.
    for (const pugi::xml_node reply : subject.children("reply"))
        if (!messages.contains(reply.attribute("replyId").as_int())) fault(reply, "the reply answers no message");
}

void chatSubjects(const Place& root) {
    for (const pugi::xml_node subject : root.element.children("subject")) chatSubject(root, subject);
}

const Format chat{"data/**/chat.xml",
                  {{"subject",
                    nothing,
                    {must("@id"),
                     {"msg", nothing, chatOption(must("@id", number))},
                     {"reply", nothing, chatOption(must("@replyId", number))}}}},
                  chatSubjects};

} // namespace
} // namespace check
