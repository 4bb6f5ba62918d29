import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import {CircleBanSign_Stroke2_Corner0_Rounded as Ban} from '@/components/icons/CircleBanSign'
import {HandIcon} from '@/components/icons/HandIcon'
import {Message_Stroke2_Corner0_Rounded as Chat} from '@/components/icons/Message'
import {PersonPlus_Stroke2_Corner2_Rounded as Invite} from '@/components/icons/PersonPlus'
import {ShareRIcon} from '@/components/icons/ShareRIcon'
import {Stop} from '@/components/icons/Stop'
import {useReading} from '@/components/kit/reading'
import {LiveBattleIcon, LiveGoalIcon, LiveMusicIcon, LivePollIcon} from '@/components/live/icons'
import {LIVE} from '@/components/live/look'
import {
  SHEET,
  SheetGroup,
  SheetHead,
  SheetRow,
  SheetScroll,
  SheetSwitchRow,
  useSheetInk,
} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useRaisedHands} from './HandsPage'
import type {ToolPage} from './pages'

interface Props {
  streamId: string
  chatOpen: boolean
  onChatOpen: (isOpen: boolean) => void
  onPage: (page: ToolPage) => void
  onShare: () => void
  onEnd: () => void
}

const MARK = 24
const GAP = 8

/** All that a host can do, in one look. */
export function ToolsPage({streamId, chatOpen, onChatOpen, onPage, onShare, onEnd}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const {ink} = useSheetInk()
  const {negative_600} = useTheme().palette
  const hands = useRaisedHands(streamId)
  const glyph = {width: MARK, height: MARK, size: MARK, fill: ink, style: {color: ink}}
  const tools: {page: ToolPage; label: string; mark: ReactNode; count?: number}[] = [
    {
      page: 'hands',
      label: t`Hands`,
      mark: <HandIcon size={MARK} strokeWidth={5} style={{color: ink}} />,
      count: hands,
    },
    {page: 'invite', label: t`Invite`, mark: <Invite {...glyph} />},
    {page: 'battle', label: t`Battle`, mark: <LiveBattleIcon {...glyph} />},
    {page: 'poll', label: t`Poll`, mark: <LivePollIcon {...glyph} />},
    {page: 'goal', label: t`Goal`, mark: <LiveGoalIcon {...glyph} />},
    {page: 'words', label: t`Words`, mark: <Ban {...glyph} />},
    {page: 'sounds', label: t`Sounds`, mark: <LiveMusicIcon {...glyph} width={20} />},
  ]
  return (
    <SheetScroll fit>
      <SheetHead title={t`Tools`} />
      <View style={[row, a.flex_wrap, styles.tools]}>
        {tools.map(({page, ...tool}) => (
          <Tool key={page} testID={`tool-${page}`} {...tool} onPress={() => onPage(page)} />
        ))}
      </View>
      <SheetGroup>
        <SheetSwitchRow
          testID="toolChat"
          icon={Chat}
          label={t`Viewers can write`}
          value={chatOpen}
          onChange={onChatOpen}
        />
        <SheetRow
          testID="toolShare"
          icon={ShareRIcon}
          label={t`Share the live`}
          chevron={false}
          onPress={onShare}
        />
        <SheetRow
          testID="toolEnd"
          icon={Stop}
          tint={negative_600}
          label={t`End the live`}
          chevron={false}
          onPress={onEnd}
        />
      </SheetGroup>
    </SheetScroll>
  )
}

interface ToolProps {
  testID: string
  label: string
  mark: ReactNode
  count?: number
  onPress: () => void
}

/** Four abreast. */
function Tool({testID, label, mark, count = 0, onPress}: ToolProps) {
  const haptic = useHaptics()
  const {listed, atEnd} = useReading()
  const {ink, button} = useSheetInk()
  const width = Math.floor((useWindowDimensions().width - 2 * SHEET.SIDE - 3 * GAP) / 4)
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={listed([label, count])}
      onPress={() => {
        haptic('Light')
        onPress()
      }}
      style={({pressed}) => [a.align_center, {width, gap: 6}, pressed && {opacity: 0.5}]}
    >
      <View style={[styles.mark, a.align_center, a.justify_center, {backgroundColor: button}]}>
        {mark}
        {count > 0 && (
          <View style={[styles.count, a.align_center, a.justify_center, atEnd(-4)]}>
            <Text allowFontScaling={false} style={styles.number}>
              {count}
            </Text>
          </View>
        )}
      </View>
      <Text numberOfLines={1} style={[a.text_sm, a.font_medium, {color: ink}]}>
        {label}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  tools: {
    columnGap: GAP,
    rowGap: 16,
    paddingHorizontal: SHEET.SIDE,
    paddingTop: 4,
    paddingBottom: 12,
  },
  mark: {width: 58, height: 58, borderRadius: 20},
  count: {
    position: 'absolute',
    top: -4,
    minWidth: 20,
    height: 20,
    borderRadius: 10,
    paddingHorizontal: 6,
    backgroundColor: LIVE.red,
  },
  number: {color: LIVE.white, fontSize: 12, lineHeight: 16, fontWeight: '700'},
})
