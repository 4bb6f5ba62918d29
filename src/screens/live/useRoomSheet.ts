import {useState} from 'react'

/** The sheets that open from the foot and the tools. */
type RoomSheet = 'gifts' | 'tools' | 'shop' | 'seats' | 'duo'

/** Which sheet is open. An answer that comes late closes no other sheet than its own. */
export function useRoomSheet() {
  const [sheet, setSheet] = useState<RoomSheet>()
  const closeSheet = (own: RoomSheet) => setSheet(open => (open === own ? undefined : open))
  return {sheet, setSheet, closeSheet}
}
