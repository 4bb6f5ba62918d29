/*
 * Shows the corner with the player's things and four rows of samples to change them: rug,
 * cushions, tea and lantern. The page keeps no choice of its own. `useSigWorld` feeds both the
 * picture and the marked options, and each row writes its one field through `setSigRoom`, so a
 * pick shows once that state comes back. The window's width and letter size decide between the
 * layouts.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {SHEET, SheetScroll, useSheetInk, useSheetTitle} from '@/components/MirvakSheet'
import {
  CUSHION_IDS,
  CUSHIONS,
  type CushionId,
  LANTERN_IDS,
  LANTERNS,
  type LanternId,
  RUG_IDS,
  RUGS,
  type RugId,
  S,
  TEA_IDS,
  TEAS,
  type TeaId,
} from '@/lib/voz/look/look'
import {setSigRoom, useSigWorld} from '@/state/voz/world'
import {Picture} from './Picture'
import {Dot, Pick} from './pick'

/**
 * As with the three tables below, the Record type demands a name for each id. `msg` only describes
 * the text; `option` translates it while rendering, so the names follow the app's language.
 */
const RUG_NAMES: Record<RugId, MessageDescriptor> = {
  zarbiya: msg`Zarbiya`,
  hanbal: msg`Hanbal`,
  kilim: msg`Kilim`,
  hasira: msg`Straw`,
}
const CUSHION_NAMES: Record<CushionId, MessageDescriptor> = {
  saffron: msg`Saffron`,
  indigo: msg`Indigo`,
  henna: msg`Henna`,
  mint: msg`Mint`,
}
const TEA_NAMES: Record<TeaId, MessageDescriptor> = {
  brass: msg`Brass`,
  silver: msg`Silver`,
  blue: msg`Blue enamel`,
}
const LANTERN_NAMES: Record<LanternId, MessageDescriptor> = {
  brass: msg`Brass`,
  iron: msg`Iron`,
  copper: msg`Copper`,
}

/** From this width on the room stands beside what can be chosen for it. */
const BESIDE_FROM = 560
/** And from here on each word has room beside its sample, unless the letters are large. */
const FLAT_FROM = 700
/**
 * Compared with the system's `fontScale`: at 1.3 the words go back under their samples, however
 * wide the window is.
 */
const FLAT_MOST_SCALE = 1.2

/** What lies around the board, and how it looks there. */
export function RoomPage({title}: {title: string}) {
  const {t, i18n} = useLingui()
  // Replaces the sheet's own `on` with gold, which `Pick` uses for the edge of the chosen option.
  const ink = {...useSheetInk(), on: S.gold}
  const {row} = useReading()
  const {width, fontScale} = useWindowDimensions()
  const choice = useSigWorld()
  const {rug, cushion, tea, lantern} = choice.room
  useSheetTitle(title)
  const isBeside = width >= BESIDE_FROM
  // A window 600 wide is beside but not flat, one 800 wide at normal letter size is both. Flat
  // implies beside, since 700 lies above 560.
  const look = {ink, flat: width >= FLAT_FROM && fontScale <= FLAT_MOST_SCALE}
  // Turns an id into what `Pick` expects. The colours go by position: `a` is the inner disc, `b`
  // the disc under it and `c` the ring.
  const option = <Id extends string>(
    id: Id,
    names: Record<Id, MessageDescriptor>,
    ...[a, b, c]: [string, string, string]
  ) => ({id, label: i18n._(names[id]), swatch: <Dot a={a} b={b} c={c} />})
  return (
    <SheetScroll fit>
      <View style={isBeside && row}>
        <View style={[isBeside ? styles.beside : styles.above, look.flat && styles.centred]}>
          <Picture {...choice} view="things" border={ink.rule} />
        </View>
        <View style={isBeside && styles.picks}>
          <Pick
            {...look}
            title={t`Rug`}
            value={rug}
            options={RUG_IDS.map(id => {
              // The rug's own `a` goes in last and so becomes the ring, not the inner disc.
              const {field, border, a} = RUGS[id]
              return option(id, RUG_NAMES, field, border, a)
            })}
            onPick={id => setSigRoom({rug: id})}
          />
          <Pick
            {...look}
            title={t`Cushions`}
            value={cushion}
            options={CUSHION_IDS.map(id => {
              const {cloth, clothDeep, trim} = CUSHIONS[id]
              return option(id, CUSHION_NAMES, cloth, clothDeep, trim)
            })}
            onPick={id => setSigRoom({cushion: id})}
          />
          <Pick
            {...look}
            title={t`Tea`}
            value={tea}
            options={TEA_IDS.map(id => {
              const {pot, potDeep, potLight} = TEAS[id]
              return option(id, TEA_NAMES, pot, potDeep, potLight)
            })}
            onPick={id => setSigRoom({tea: id})}
          />
          <Pick
            {...look}
            title={t`Lantern`}
            value={lantern}
            options={LANTERN_IDS.map(id => {
              // Here the pane fills the inner disc, and the metal is left for the ring.
              const {metal, metalDeep, pane} = LANTERNS[id]
              return option(id, LANTERN_NAMES, pane, metalDeep, metal)
            })}
            onPick={id => setSigRoom({lantern: id})}
          />
        </View>
      </View>
    </SheetScroll>
  )
}

/**
 * Picture and choices share the width two to three when they stand side by side.
 */
const styles = StyleSheet.create({
  beside: {flex: 2, paddingVertical: 8, paddingHorizontal: SHEET.SIDE},
  centred: {justifyContent: 'center'},
  above: {paddingHorizontal: SHEET.SIDE, paddingBottom: 6},
  picks: {flex: 3},
})
