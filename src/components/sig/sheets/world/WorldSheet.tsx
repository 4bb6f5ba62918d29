import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import Svg, {Circle, G, Path} from 'react-native-svg'
import {useHaptics} from '@/components/controls/useHaptics'
import {useReading} from '@/components/kit/reading'
import {MirvakSheet, SHEET, SheetScroll, useSheetInk, useSheetTitle} from '@/components/MirvakSheet'
import {Room} from '@/components/sig/scene/room/Room'
import {VH, VW} from '@/components/sig/scene/worlds/size'
import {WorldBack} from '@/components/sig/scene/worlds/WorldBack'
import {Text} from '@/components/Text/Text'
import {rulesFor} from '@/lib/sig/engine/rules'
import {
  CUSHION_IDS,
  CUSHIONS,
  type CushionId,
  LANTERN_IDS,
  LANTERNS,
  type LanternId,
  NIGHT,
  RUG_IDS,
  RUGS,
  type RugId,
  S,
  SFONT,
  SRADIUS,
  TEA_IDS,
  TEAS,
  type TeaId,
  WORLD_IDS,
  type WorldId,
} from '@/lib/sig/look/look'
import type {RoomChoice} from '@/lib/sig/look/room'
import {sigLocalRules, useSigSettings} from '@/state/games/sig/settings'
import {type SigWorldChoice, setSigRoom, setSigWorld, useSigWorld} from '@/state/games/sig/world'
import {RulesPage} from '../rules/RulesPage'
import {Dot, Pick, Tick} from './pick'

export type WorldPage = 'world' | 'room' | 'rules'

const TITLES: Record<WorldPage, MessageDescriptor> = {
  world: msg`Where the board lies`,
  room: msg`Around the board`,
  rules: msg`Rules`,
}

/** The doors of the lobby lead here. */
export function WorldSheet({page, onClose}: {page: WorldPage | null; onClose: () => void}) {
  const {i18n} = useLingui()
  const [last, setLast] = useState<WorldPage>('world')
  if (page && page !== last) setLast(page)
  const shown = page ?? last
  const title = i18n._(TITLES[shown])
  const Page = pages[shown]
  return (
    <MirvakSheet
      open={page !== null}
      onClose={onClose}
      label={title}
      tone="dusk"
      testID="sigWorldSheet"
    >
      <Page title={title} />
    </MirvakSheet>
  )
}

interface PageProps {
  title: string
}

const WORLD_NAMES: Record<WorldId, MessageDescriptor> = {
  khaima: msg`The tent`,
  atay: msg`The tea house`,
  night: msg`By the fire`,
  ksar: msg`The old town`,
}

/** Each world as it looks, with the player's own things in it. */
function WorldsPage({title}: PageProps) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const haptics = useHaptics()
  const {ink, rule} = useSheetInk()
  const {width} = useWindowDimensions()
  const {world: chosen, room} = useSigWorld()
  useSheetTitle(title)
  const columns = width >= BESIDE_FROM ? WORLD_IDS.length : 2
  return (
    <SheetScroll fit>
      <View role="radiogroup" accessibilityLabel={title} style={[styles.worlds, row]}>
        {WORLD_IDS.map(world => {
          const isChosen = world === chosen
          const name = i18n._(WORLD_NAMES[world])
          return (
            <Pressable
              key={world}
              testID={`sigWorld-${world}`}
              role="radio"
              aria-checked={isChosen}
              accessibilityLabel={name}
              accessibilityHint={t`Lays the board there`}
              onPress={() => {
                if (isChosen) return
                haptics('Light')
                setSigWorld(world)
              }}
              style={({pressed}) => [
                {width: `${100 / columns}%`, padding: 4},
                pressed && {opacity: 0.75},
              ]}
            >
              <Picture {...{world, room}} border={isChosen ? S.gold : rule} />
              <View style={[styles.name, row]}>
                <Text
                  numberOfLines={1}
                  maxFontSizeMultiplier={1.4}
                  style={[styles.word, {color: ink}]}
                >
                  {name}
                </Text>
                {isChosen && <Tick color={S.gold} />}
              </View>
            </Pressable>
          )
        })}
      </View>
    </SheetScroll>
  )
}

/** From this width on the four worlds stand in a row, and the room beside what can be chosen for it. */
const BESIDE_FROM = 560

/** All of the floor and as much of the sky as a small picture needs, or the corner with the player's things. */
const VIEWS = {
  world: `0 60 ${VW} ${VH - 60}`,
  things: '0 130 500 330',
}

interface PictureProps extends SigWorldChoice {
  border: string
  view?: keyof typeof VIEWS
}

const Picture = ({world, room, border, view = 'world'}: PictureProps) => (
  <View aria-hidden style={[styles.picture, {borderColor: border}]}>
    <Svg width="100%" height="100%" viewBox={VIEWS[view]} preserveAspectRatio="xMidYMid slice">
      <WorldBack world={world} />
      {world === 'night' && <StillFire />}
      <Room room={room} />
    </Svg>
  </View>
)

/** In the scene it flickers. */
const StillFire = () => (
  <G x={580} y={392}>
    <Circle cy={-10} r={60} fill={NIGHT.fire} opacity={0.14} />
    <Path d={tongue(17, 46)} fill={NIGHT.fireDeep} />
    <Path d={tongue(12, 33)} fill={NIGHT.fire} />
    <Path d={tongue(7, 19)} fill={NIGHT.fireCore} />
  </G>
)

const tongue = (wide: number, high: number) =>
  `M0 0C${-1.6 * wide} ${-0.1 * high} ${-wide} ${-0.6 * high} 0 ${-high}C${wide} ${-0.6 * high} ${1.6 * wide} ${-0.1 * high} 0 0Z`

const RUG_NAMES: Record<RugId, MessageDescriptor> = {
  zarbiya: msg`Zarbiya`,
  hanbal: msg`Hanbal`,
  kilim: msg`Kilim`,
  hasira: msg`Straw mat`,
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

const dot = (a: string, b: string, c: string) => <Dot {...{a, b, c}} />

function RoomPage({title}: PageProps) {
  const {t, i18n} = useLingui()
  const ink = {...useSheetInk(), on: S.gold}
  const {row} = useReading()
  const {width} = useWindowDimensions()
  const choice = useSigWorld()
  const {room} = choice
  useSheetTitle(title)
  const isBeside = width >= BESIDE_FROM
  const pick = (item: Partial<RoomChoice>) => setSigRoom(item)
  return (
    <SheetScroll fit>
      <View style={isBeside && row}>
        <View style={isBeside ? styles.beside : styles.above}>
          <Picture {...choice} view="things" border={ink.rule} />
        </View>
        <View style={isBeside && styles.picks}>
          <Pick
            title={t`Rug`}
            ink={ink}
            flat={isBeside}
            value={room.rug}
            options={RUG_IDS.map(id => {
              const {field, border, a} = RUGS[id]
              return {id, label: i18n._(RUG_NAMES[id]), swatch: dot(field, border, a)}
            })}
            onPick={rug => pick({rug})}
          />
          <Pick
            title={t`Cushions`}
            ink={ink}
            flat={isBeside}
            value={room.cushion}
            options={CUSHION_IDS.map(id => {
              const {cloth, clothDeep, trim} = CUSHIONS[id]
              const swatch = dot(cloth, clothDeep, trim)
              return {id, label: i18n._(CUSHION_NAMES[id]), swatch}
            })}
            onPick={cushion => pick({cushion})}
          />
          <Pick
            title={t`Tea`}
            ink={ink}
            flat={isBeside}
            value={room.tea}
            options={TEA_IDS.map(id => {
              const {pot, potDeep, potLight} = TEAS[id]
              const swatch = dot(pot, potDeep, potLight)
              return {id, label: i18n._(TEA_NAMES[id]), swatch}
            })}
            onPick={tea => pick({tea})}
          />
          <Pick
            title={t`Lantern`}
            ink={ink}
            flat={isBeside}
            value={room.lantern}
            options={LANTERN_IDS.map(id => {
              const {metal, metalDeep, pane} = LANTERNS[id]
              const swatch = dot(pane, metalDeep, metal)
              return {id, label: i18n._(LANTERN_NAMES[id]), swatch}
            })}
            onPick={lantern => pick({lantern})}
          />
        </View>
      </View>
    </SheetScroll>
  )
}

/** The rules of a match on this phone, as it is set now. */
function LocalRules({title}: PageProps) {
  const settings = useSigSettings()
  return <RulesPage title={title} rules={rulesFor(settings.preset, sigLocalRules(settings))} />
}

const pages = {world: WorldsPage, room: RoomPage, rules: LocalRules}

const styles = StyleSheet.create({
  worlds: {flexWrap: 'wrap', paddingHorizontal: SHEET.SIDE - 4},
  beside: {flex: 2, paddingVertical: 8, paddingHorizontal: SHEET.SIDE, justifyContent: 'center'},
  above: {paddingHorizontal: SHEET.SIDE, paddingBottom: 6},
  picks: {flex: 3},
  picture: {
    ...{aspectRatio: 1.5, overflow: 'hidden', borderWidth: 2, backgroundColor: S.sandEdgeTop},
    ...{borderRadius: SRADIUS.tile, borderCurve: 'continuous'},
  },
  name: {alignItems: 'center', justifyContent: 'center', gap: 4, minHeight: 30},
  word: {fontSize: SFONT.mid, lineHeight: 18, fontWeight: '600'},
})
