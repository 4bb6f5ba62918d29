/*
 * Holds the pieces that the pages about the games are built from: ground, head, sections, cards,
 * buttons and the space at the foot. Colours and sizes come from the shared look, and rows take
 * their direction from `useReading`. The head button and the hub button give a haptic tap before
 * they call their handler. The space at the foot depends on a context for the tab bar, so a page
 * gets the right value only below the provider that sets it.
 */
import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, useContext} from 'react'
import {Pressable, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Press} from '@/components/Link/Press'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge} from '@/components/theme'
import {G, GR, GS, GT} from '@/lib/games/look/hub'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useMirvakUserQuery} from '@/state/people/queries/own-users/own-users'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {useBackButton} from '@/state/shell/layers'
import {ChipsPill} from '../chips/ChipsPill'
import {HubBarContext} from './tabs'

/**
 * Added on each side of small targets: the face of 32 reaches 44, and a small button of 34 reaches
 * 46, the least height of the full one.
 */
const SLOP = 6

/** While something is open, the back button closes it and nothing else. */
export const useBackCloses = (open: boolean, close: () => void) => useBackButton(close, open)

/** The ground of every page about the games. */
export function NightGround() {
  // Fades to the plain night colour over the top 35 percent and stays there. It fills its parent
  // absolutely, so it belongs before the content, and it lets touches through.
  return (
    <LinearGradient
      colors={['#14101C', G.night, G.night]}
      locations={[0, 0.35, 1]}
      style={[StyleSheet.absoluteFill, a.pointer_events_none]}
    />
  )
}

/**
 * Chips are shown unless a page turns them off; `end` stands after them.
 */
interface PageHeadProps {
  title: string
  sub?: string
  end?: ReactNode
  chips?: boolean
}

export function PageHead({title, sub, end, chips = true}: PageHeadProps) {
  const {row} = useReading()
  const {top} = useSafeAreaInsets()
  // Only the line below the title may take a second row when text is large. The title stays on
  // one, and both stop growing at `MOST_SCALE`.
  const lines = useIsTextLarge() ? 2 : 1
  return (
    <View style={[row, styles.head, {paddingTop: top + 10}]}>
      <View style={a.flex_1}>
        <Text
          accessibilityRole="header"
          numberOfLines={1}
          maxFontSizeMultiplier={MOST_SCALE}
          style={styles.title}
        >
          {title}
        </Text>
        {!!sub && (
          <Text numberOfLines={lines} maxFontSizeMultiplier={MOST_SCALE} style={styles.sub}>
            {sub}
          </Text>
        )}
      </View>
      <View style={[row, a.align_center, {gap: 12}]}>
        {chips && <ChipsPill />}
        {end}
      </View>
    </View>
  )
}

/** One's own face, as the way to one's page. */
export function MeButton({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  // Without an account the query gets undefined. Until there is a user, or when the display name
  // is empty, the handle stands in for the name.
  const {data} = useMirvakUserQuery(currentAccount?.did)
  return (
    <HeadButton
      testID="hubMe"
      label={t`Your page`}
      hint={t`Shows what you have played`}
      onPress={onPress}
    >
      <UserAvatar
        noBorder
        type="user"
        size={32}
        avatar={data?.user?.avatar}
        name={data?.user?.displayName || currentAccount?.handle}
      />
    </HeadButton>
  )
}

interface HeadButtonProps {
  label: string
  hint?: string
  testID?: string
  onPress: () => void
  children: ReactNode
}

/**
 * Brings no size or background of its own, so the child sets the area that can be pressed, plus
 * the slop. The label is required because the child may be only a picture.
 */
export function HeadButton({label, hint, testID, onPress, children}: HeadButtonProps) {
  const haptics = useHaptics()
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      hitSlop={SLOP}
      onPress={() => {
        haptics('Light')
        onPress()
      }}
      style={({pressed}) => pressed && {opacity: 0.7}}
    >
      {children}
    </Pressable>
  )
}

interface SectionProps {
  title: string
  end?: ReactNode
  style?: StyleProp<ViewStyle>
}

/**
 * The title may shrink and is cut to one line, so `end` keeps its room. `style` comes last and can
 * override the margins.
 */
export function Section({title, end, style}: SectionProps) {
  const {row} = useReading()
  return (
    <View style={[row, styles.section, style]}>
      <Text accessibilityRole="header" numberOfLines={1} style={styles.sectionTitle}>
        {title}
      </Text>
      {end}
    </View>
  )
}

interface HubCardProps {
  /** Six hex digits with their hash. */
  tint?: string
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

export function HubCard({tint, style, children}: HubCardProps) {
  // Two more hex digits set the opacity: 66 is 102 of 255, or 40 percent, for the border, and 14
  // is 20 of 255, about 8 percent, for the ground. `#FFB020` becomes `#FFB02066`, so a colour name
  // or a short form would not work as a tint. Without a tint the card keeps its own colours.
  const tinted = tint && {borderColor: `${tint}66`, backgroundColor: `${tint}14`}
  return <View style={[styles.card, tinted, style]}>{children}</View>
}

interface HubButtonProps {
  label: string
  hint?: string
  testID?: string
  tone?: 'solid' | 'gold' | 'ghost'
  /**
   * Counts only for the solid tone; gold and ghost bring their own ground and ink.
   */
  color?: string
  small?: boolean
  disabled?: boolean
  onPress: () => void
}

export function HubButton({
  label,
  hint,
  testID,
  tone = 'solid',
  color = G.text,
  small = false,
  disabled = false,
  onPress,
}: HubButtonProps) {
  const haptics = useHaptics()
  const isGhost = tone === 'ghost'
  const fill = tone === 'gold' ? G.gold : color
  // The default fill is the text colour itself, so its words need the night colour to be seen. Any
  // other fill gets words in `G.text` and has to contrast with it.
  const ink = {
    solid: color === G.text ? G.night : G.text,
    gold: G.goldInk,
    ghost: G.text,
  }[tone]
  return (
    <Press
      testID={testID}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      disabled={disabled}
      hitSlop={small ? SLOP : 0}
      onPress={() => {
        // The ghost tone is the quieter one to the touch as well.
        haptics(isGhost ? 'Light' : 'Medium')
        onPress()
      }}
      style={[
        styles.button,
        small && styles.buttonSmall,
        isGhost ? styles.ghost : {backgroundColor: fill},
        disabled && {opacity: 0.5},
      ]}
    >
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={MOST_SCALE}
        style={[small ? styles.wordSmall : styles.word, {color: ink}]}
      >
        {label}
      </Text>
    </Press>
  )
}

/** Keeps the last thing of a page clear of what lies over its foot. */
export function useHubBottomPad(): number {
  const {bottom} = useSafeAreaInsets()
  // The context is 0 where a page stands outside the tabs, so with an inset of 34 the pad is 34
  // plus one section gap.
  return useContext(HubBarContext) + bottom + GS.section
}

/** What the hub's rows share. Rows and texts turn by themselves. */
export const hub = StyleSheet.create({
  row: {alignItems: 'center', gap: 12, minHeight: 60},
  name: {color: G.text, fontSize: GT.body, fontWeight: '600'},
  quiet: {color: G.textQuiet, fontSize: GT.small},
})

/**
 * The button has a least height, and `buttonSmall` must follow it in the style list to override
 * its height and side padding.
 */
const styles = StyleSheet.create({
  head: {alignItems: 'center', gap: 12, paddingHorizontal: GS.side, paddingBottom: 14},
  title: {color: G.text, fontSize: 28, fontWeight: '700', letterSpacing: -0.6},
  sub: {color: G.textQuiet, fontSize: GT.small, marginTop: 2},
  section: {
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    marginTop: GS.section,
    marginBottom: GS.gap,
  },
  sectionTitle: {flexShrink: 1, color: G.text, fontSize: GT.head, fontWeight: '700'},
  card: {
    padding: 14,
    borderRadius: GR.card,
    borderCurve: 'continuous',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: G.cardLine,
    backgroundColor: G.card,
  },
  button: {
    minHeight: 46,
    paddingHorizontal: 20,
    paddingVertical: 6,
    borderRadius: GR.pill,
    alignItems: 'center',
    justifyContent: 'center',
  },
  buttonSmall: {minHeight: 34, paddingHorizontal: 14},
  ghost: {backgroundColor: 'rgba(255,255,255,0.10)'},
  word: {fontSize: 16, fontWeight: '700'},
  wordSmall: {fontSize: 14, fontWeight: '700'},
})
