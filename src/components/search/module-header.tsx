/** What the head of a part of a page to look around in is made of. */
import type {ReactNode} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {SaveButton} from '@/components/feeds/card/SaveButton'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {type IconComponent, type IconSize, sizes} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Link} from '@/components/Link/Link'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text, type Props as TextProps} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {makeCustomFeedLink} from '@/lib/links/makers'
import {useAnalytics} from '@/state/analytics/analytics'

interface ContainerProps {
  style?: StyleProp<ViewStyle>
  children: ReactNode
  bottomBorder?: boolean
}

/**
 * Sets its children side by side in the reading direction. The caller's style stands last in the
 * list and so wins over the padding, background and border given here.
 */
export function Container({style, children, bottomBorder = false}: ContainerProps) {
  const {atoms} = useTheme()
  return (
    <View
      style={[
        useReading().row,
        a.align_center,
        a.px_lg,
        a.pt_xl,
        a.pb_md,
        a.gap_sm,
        atoms.bg,
        bottomBorder && [atoms.border_contrast_low, {borderBottomWidth: StyleSheet.hairlineWidth}],
        style,
      ]}
    >
      {children}
    </View>
  )
}

/** Leads to the feed's page. No page of the app has one by now. */
export function FeedLink({feed, children}: {feed: GeneratorView; children?: ReactNode}) {
  const {atoms} = useTheme()
  // The link's start margin of -6 makes up for the padding of 6 inside it: the content lines up as
  // if there were neither, while the hover background reaches a little further out.
  const {row, marginStart} = useReading()
  // The feed's address holds its owner as host and the record's key as rkey. The link is made from
  // these two; displayName is only the label and need not be unique.
  const {host, rkey} = new AtUri(feed.uri)
  return (
    <Link
      to={makeCustomFeedLink(host, rkey)}
      label={feed.displayName}
      hoverStyle={atoms.bg_contrast_25}
      style={[a.flex_1, marginStart(-6)]}
    >
      <View style={[row, a.flex_1, a.align_center, a.rounded_sm, {gap: 10, padding: 6}]}>
        {children}
      </View>
    </Link>
  )
}

/** No page of the app has one by now. */
export const FeedAvatar = ({feed}: {feed: GeneratorView}) => (
  <UserAvatar type="algo" size={38} avatar={feed.avatar} name={feed.displayName} />
)

/** Puts the feed on Home. */
export const PinButton = ({feed}: {feed: GeneratorView}) => (
  <View style={useReading().marginEnd(-6)}>
    <SaveButton
      pin
      view={feed}
      size="large"
      color="secondary"
      variant="ghost"
      shape="square"
      text={false}
    />
  </View>
)

/**
 * The prop is renamed to Glyph because JSX takes a lower-case tag for a built-in element and not
 * for a variable.
 */
export function Icon({icon: Glyph, size = 'lg'}: {icon: IconComponent; size?: IconSize}) {
  const {atoms} = useTheme()
  // A number is used as it is and a name is looked up: size={20} gives a box of 20 by 20. The box
  // keeps its measure whatever the glyph draws inside.
  const edge = typeof size === 'number' ? size : sizes[size]
  return (
    <View style={[{width: edge, height: edge}, useReading().marginStart(-2)]}>
      <Glyph width={edge} fill={atoms.text.color} />
    </View>
  )
}

/**
 * The caller's style is taken out before the rest is spread, so it is added to the base style and
 * does not replace it. The emoji flag and the header role come before the spread and can be
 * overridden.
 */
export const TitleText = ({style, ...rest}: TextProps) => (
  <Text
    emoji
    accessibilityRole="header"
    {...rest}
    style={[a.flex_1, a.text_xl, a.font_semi_bold, style]}
  />
)

/**
 * Merges styles as TitleText does, but sets no header role, so screen readers do not count it
 * among the headings.
 */
export const SubtitleText = ({style, ...rest}: TextProps) => (
  <Text
    {...rest}
    style={[a.flex_1, a.text_sm, a.leading_tight, useTheme().atoms.text_contrast_medium, style]}
  />
)

interface SearchButtonProps {
  label: string
  /** The part of the page, for the metrics. */
  metricsTag: string
  onPress?: () => void
}

/**
 * Button hands its pressed state to the child function, which shrinks the glyph to 0.92 while it
 * is held; the button's own area stays the same.
 */
export function SearchButton({label, metricsTag, onPress}: SearchButtonProps) {
  const {metric} = useAnalytics()
  const {marginEnd} = useReading()
  return (
    <Button
      label={label}
      size="small"
      variant="ghost"
      color="secondary"
      shape="round"
      style={marginEnd(-4)}
      onPress={() => {
        // Sent before the caller's handler runs, and also when there is no handler.
        metric('explore:module:searchButtonPress', {module: metricsTag})
        onPress?.()
      }}
    >
      {({pressed}) => (
        <View style={pressed && {transform: [{scale: 0.92}]}}>
          <ButtonIcon icon={Glass} size="lg" />
        </View>
      )}
    </Button>
  )
}
