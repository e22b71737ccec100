/* Names a story event once, for Bay::loaded to hand to task. */
constexpr char FOUND_CRAB[] = "found_crab";
