#pragma once

namespace game::SceneType {

inline constexpr char DEFAULT[] = "default", MAINSTREET[] = "mainstreet", CUTSCENE[] = "cutscene",
                      BILLBOARD[] = "billboard", ADINTERIOR[] = "adinterior", SHORTMAIN[] = "shortmain";

} // namespace game::SceneType
