import {StyleSheet, View} from 'react-native'
import {Mic_Stroke2_Corner0_Rounded as Mic} from '@/components/icons/Mic'
import {MicSlash_Stroke2_Corner0_Rounded as MicSlash} from '@/components/icons/MicSlash'
import {Mute_Stroke2_Corner0_Rounded as Mute} from '@/components/icons/Mute'
import {HouseMark, OfflineMark} from '@/components/voz/marks/marks'
import {S, scap} from '@/lib/voz/look/look'
import {FRAME} from '@/lib/voz/stage/measures'
import type {Point} from '@/lib/voz/stage/types'
import {houseMarkSize, markGlyphSize, offlineMarkAt} from '@/lib/voz/table/pills'

/** What one hears of somebody: nothing at a table without voice. */
export type MicState = 'muted' | 'on' | 'off'

const GLYPH = 12
const SPEAKS = 'rgba(24, 74, 44, 0.88)'

interface Props {
  at: Point
  size: number
  mic: MicState | undefined
  isHouse: boolean
  isOffline: boolean
}

/** The small signs on a face: who is heard, where the house plays, whose line is down. */
export function FaceMark({at, size, mic, isHouse, isOffline}: Props) {
  if (!mic && !isHouse && !isOffline) return null
  const side = size + FRAME
  const house = houseMarkSize(size)
  const offline = offlineMarkAt(size)
  return (
    <View
      aria-hidden
      style={[styles.box, {left: at.x - side / 2, top: at.y - side / 2, width: side, height: side}]}
    >
      {mic && (
        <View testID={`sigMic-${mic}`} style={[styles.mic, mic === 'on' && styles.speaks]}>
          <MicGlyph state={mic} size={GLYPH} />
        </View>
      )}
      {isHouse && (
        <View testID="sigHouseMark" style={[styles.mark, styles.house, round(house)]}>
          <HouseMark size={markGlyphSize(house)} color={S.goldBright} />
        </View>
      )}
      {isOffline && (
        <View
          testID="sigOfflineMark"
          style={[styles.mark, {left: offline.start, top: offline.top}, round(offline.size)]}
        >
          <OfflineMark size={markGlyphSize(offline.size)} color={S.text} />
        </View>
      )}
    </View>
  )
}

export function MicGlyph({state, size}: {state: MicState; size: number}) {
  const Glyph = {muted: Mute, on: Mic, off: MicSlash}[state]
  return <Glyph width={size} height={size} style={{color: state === 'on' ? S.text : S.textSoft}} />
}

const round = (size: number) => ({width: size, height: size, borderRadius: scap(size)})
const MIC = 18

const styles = StyleSheet.create({
  box: {position: 'absolute', pointerEvents: 'none'},
  mic: {
    position: 'absolute',
    right: 0,
    top: 0,
    ...round(MIC),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: S.glassDeep,
  },
  speaks: {backgroundColor: SPEAKS, borderWidth: 1, borderColor: S.good},
  mark: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: S.duskDeep,
    borderWidth: 1,
    borderColor: S.glassLine,
  },
  house: {right: 0, bottom: 0, borderColor: S.gold},
})
