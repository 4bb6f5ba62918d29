import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {Pressable, ScrollView, StyleSheet, View, type ViewStyle} from 'react-native'
import {ArrowLeft_Stroke2_Corner0_Rounded as Back} from '@/components/icons/ArrowLeft'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {PageText_Stroke2_Corner0_Rounded as Report} from '@/components/icons/PageText'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {AskMirvakStill} from '@/components/star/drawing'
import {SpotlightSearchDrawer} from '@/components/studio/spotlight/SpotlightSearchDrawer'
import {ROOM_ICONS} from '@/components/studio/tabbed-hub/icons'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {openNewProject} from '@/state/business/open'
import {
  useStudioChatCallback,
  useStudioSearchCallback,
  useStudioSectionCallback,
} from '@/state/shell/drawer/mode'
import {useSetDrawerOpen} from '@/state/shell/drawer/open'
import {navigate} from '@/state/shell/navigation/ref'
import {type RouteName, routeOf} from '@/state/shell/routes/table'
import {useOpenVorn} from '@/state/studio/open-assistant'
import {useStudioStores, useVisibleRooms} from '@/state/studio/rooms/stores'
import type {StudioRoom} from '@/state/studio/rooms/table'
import {DrawerProfileCard} from './DrawerProfileCard'
import {ModelChoice} from './ModelChoice'

const VIOLET = '#7C3AED'
/** A browser leaves the moves along a row to the panel. */
const SIDEWAYS = {touchAction: 'pan-y'} as ViewStyle

/** Who is at work, in which store, and the ways to its rooms. */
export function StudioMenu() {
  const {t} = useLingui()
  const {row} = useReading()
  const {top, bottom} = useSafeAreaInsets()
  const setOpen = useSetDrawerOpen()
  const section = useStudioSectionCallback()
  const search = useStudioSearchCallback()
  const chat = useStudioChatCallback()
  const openVorn = useOpenVorn()
  const stores = useStudioStores()
  const [isSearching, setSearching] = useState(false)
  const rooms = useVisibleRooms()

  const away = (next: () => void) => () => {
    setOpen(false)
    next()
  }
  const openScreen = (route: RouteName) => away(() => navigate(route as 'OrdersHub'))()
  const openRoom = ({key, route}: StudioRoom) =>
    away(() => (section.current ? section.current(key) : navigate(route as 'OrdersHub')))
  const openSearch = () => {
    if (!search.current) return setSearching(true)
    const open = search.current
    away(() => open(''))()
  }
  const ask = away(() => (chat.current ? chat.current() : openVorn()))

  if (isSearching) {
    return (
      <View style={[a.flex_1, a.px_lg, a.gap_md, {paddingTop: top + 16}]}>
        <Line icon={Back} label={t`Menu`} onPress={() => setSearching(false)} />
        <SpotlightSearchDrawer onScreen={openScreen} />
      </View>
    )
  }
  const roomLine = (room: StudioRoom) => (
    <Line
      key={room.key}
      testID={`menuRoom-${room.key}`}
      icon={ROOM_ICONS[room.key] as IconComponent}
      label={t(routeOf(room.route)!.title)}
      onPress={openRoom(room)}
    />
  )
  return (
    <View testID="studioMenu" style={[a.flex_1, {paddingTop: top + 12}]}>
      <ScrollView
        style={[a.flex_1, SIDEWAYS]}
        contentContainerStyle={{paddingHorizontal: 12, paddingBottom: bottom + 16}}
      >
        <View style={[row, a.align_center, a.gap_sm]}>
          <DrawerProfileCard />
          <AskButton onPress={ask} />
        </View>
        {stores.canSwitch && <Stores {...stores} />}
        <Line testID="menuSearch" icon={Glass} label={t`Search the studio`} onPress={openSearch} />
        {rooms.filter(({footer}) => !footer).map(roomLine)}
        {section.current && (
          <Line
            testID="menuBriefing"
            icon={Report}
            label={t`In short`}
            onPress={away(() => section.current?.('briefing'))}
          />
        )}
        <Line
          testID="menuNewProject"
          icon={Plus}
          label={t`New project`}
          onPress={away(() =>
            section.current ? section.current('new-project') : void openNewProject(),
          )}
        />
        <ModelChoice />
        {rooms.some(({footer}) => footer) && <Divider />}
        {rooms.filter(({footer}) => footer).map(roomLine)}
      </ScrollView>
    </View>
  )
}

interface LineProps {
  icon: IconComponent
  label: string
  onPress: () => void
  testID?: string
}

function Line({icon: Glyph, label, onPress, testID}: LineProps) {
  const {row, textStart} = useReading()
  const {atoms} = useTheme()
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({pressed}) => [row, styles.line, pressed && atoms.bg_contrast_25]}
    >
      <Glyph width={22} fill={atoms.text.color} />
      <Text numberOfLines={1} style={[a.flex_1, textStart, styles.label]}>
        {label}
      </Text>
    </Pressable>
  )
}

function AskButton({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  return (
    <Pressable
      testID="menuAsk"
      accessibilityRole="button"
      accessibilityLabel={t`Ask the assistant`}
      hitSlop={6}
      onPress={onPress}
      style={({pressed}) => [styles.ask, pressed && {borderColor: VIOLET, backgroundColor: VIOLET}]}
    >
      <AskMirvakStill size={20} />
    </Pressable>
  )
}

function Stores({options, activeStoreDid, setStoreDid}: ReturnType<typeof useStudioStores>) {
  const {t} = useLingui()
  const {row, textStart} = useReading()
  const {atoms} = useTheme()
  return (
    <>
      {options.map(({storeDid, label, subtitle}) => {
        const isHere = storeDid === activeStoreDid
        return (
          <Pressable
            key={storeDid}
            testID={`menuStore-${storeDid}`}
            accessibilityRole="button"
            accessibilityLabel={label}
            accessibilityHint={t`Goes to work in this shop`}
            aria-selected={isHere}
            onPress={() => setStoreDid(storeDid)}
            style={({pressed}) => [row, styles.line, pressed && atoms.bg_contrast_25]}
          >
            <View style={a.flex_1}>
              <Text
                emoji
                numberOfLines={1}
                style={[textStart, styles.label, {fontWeight: isHere ? '700' : '500'}]}
              >
                {label}
              </Text>
              <Text style={[textStart, atoms.text_contrast_medium, {fontSize: 12}]}>
                {subtitle}
              </Text>
            </View>
            {isHere && <Check width={16} fill={VIOLET} />}
          </Pressable>
        )
      })}
      <Divider />
    </>
  )
}

function Divider(): ReactNode {
  return <View style={[styles.divider, useTheme().atoms.border_contrast_low]} />
}

const styles = StyleSheet.create({
  line: {
    alignItems: 'center',
    gap: 12,
    minHeight: 46,
    paddingHorizontal: 8,
    paddingVertical: 6,
    borderRadius: 10,
  },
  label: {fontSize: 15, lineHeight: 20, fontWeight: '500'},
  ask: {
    width: 36,
    height: 36,
    borderRadius: 18,
    borderColor: `${VIOLET}25`,
    borderWidth: StyleSheet.hairlineWidth,
    alignItems: 'center',
    justifyContent: 'center',
  },
  divider: {borderTopWidth: 1, marginVertical: 8, marginHorizontal: 14},
})
