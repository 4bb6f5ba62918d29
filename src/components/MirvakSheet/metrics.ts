/** The sheet kit's measures in points. Pages that lay out rows of their own take them too. */
export const SHEET = {
  SIDE: 20,
  HEAD_H: 68,
  GRAB_ROOM: 28,
  ROW_H: 54,
  ROW_TEXT: 36,
  MARK: 22,
  TEXT: 16,
  TEXT_LINE: 22,
  BUTTON_H: 50,
  BUTTON_TOP: 12,
  CLOSE: 36,
  CLOSE_MARK: 20,
} as const
