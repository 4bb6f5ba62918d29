/** A feed in a list, and its pieces: `import * as FeedCard from '…/FeedCard'`. */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {type ReactNode, useEffect} from 'react'
import {View} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import {RichText as Value} from '@/atproto/rich-text/rich-text'
import {Live_Stroke2_Corner0_Rounded as LiveIcon} from '@/components/icons/Live'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import {Link as PlainLink, type LinkProps as PlainLinkProps} from '@/components/Link/Link'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {RichText} from '@/components/RichText/RichText'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {makeCustomFeedLink} from '@/lib/links/makers'
import {sanitizeHandle} from '@/lib/strings/handles'
import {precacheFeedFromGeneratorView} from '@/state/feeds/queries/source/queries'
import {useActiveLiveEventFeedUris} from '@/state/home/queries/explore/live-events'
import {SaveButton} from './SaveButton'
import {useLikesText} from './useLikesText'

export {
  AvatarPlaceholder,
  DescriptionPlaceholder,
  TitleAndBylinePlaceholder,
} from './placeholders'
export {SaveButton} from './SaveButton'

type LinkProps = Omit<PlainLinkProps, 'to' | 'label'> & {view: GeneratorView}

/** The whole row, which opens the feed. */
export const Default = ({view, ...link}: Omit<LinkProps, 'children'>) => (
  <Link {...link} view={view}>
    <Outer>
      <Header>
        <Avatar src={view.avatar} />
        <TitleAndByline title={view.displayName} creator={view.creator} uri={view.uri} />
        <SaveButton view={view} pin />
      </Header>
      <Description description={view.description} />
      <Likes count={view.likeCount} />
    </Outer>
  </Link>
)

export function Link({view, style, ...rest}: LinkProps) {
  const queryClient = useQueryClient()
  const {host, rkey} = new AtUri(view.uri)
  useEffect(() => precacheFeedFromGeneratorView(queryClient, view), [queryClient, view])
  return (
    <PlainLink
      {...rest}
      to={makeCustomFeedLink(host, rkey)}
      label={view.displayName}
      accessibilityHint={view.description}
      style={style ?? a.flex_col}
    />
  )
}

export const Outer = ({children}: {children: ReactNode}) => (
  <View style={[a.w_full, a.gap_sm]}>{children}</View>
)

export const Header = ({children}: {children: ReactNode}) => (
  <View style={[useReading().row, a.align_center, a.gap_md, useRoomForWords()?.row]}>
    {children}
  </View>
)

interface AvatarProps {
  src?: string
  size?: number
  /** A list has a sign of its own where it has no picture. */
  type?: 'algo' | 'list'
}

export const Avatar = ({src, size = 40, type = 'algo'}: AvatarProps) => (
  <UserAvatar type={type} size={size} avatar={src} />
)

interface TitleProps {
  title: string
  creator?: {handle: string}
  uri?: string
}

export function TitleAndByline({title, creator, uri}: TitleProps) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const lines = useIsTextLarge() ? 2 : 1
  const isLive = useActiveLiveEventFeedUris().has(uri ?? '')
  const by = creator && sanitizeHandle(creator.handle, '@')
  return (
    <View style={[a.flex_1, {minWidth: 0}, useRoomForWords()?.words]}>
      {isLive && <LiveNow />}
      <Text emoji numberOfLines={lines} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
        {title}
      </Text>
      {by && (
        <Text numberOfLines={lines} style={[a.text_sm, a.leading_snug, text_contrast_medium]}>
          {t`Feed by ${by}`}
        </Text>
      )}
    </View>
  )
}

function LiveNow() {
  const {t} = useLingui()
  const {palette, scheme} = useTheme()
  const color = scheme === 'dark' ? palette.negative_600 : palette.negative_500
  return (
    <View style={[useReading().row, a.align_center, a.gap_2xs]}>
      <LiveIcon size={12} fill={color} />
      <Text style={[a.text_2xs, a.font_medium, a.leading_snug, {color}]}>{t`Live now`}</Text>
    </View>
  )
}

interface DescriptionProps {
  description?: string
  numberOfLines?: number
}

export function Description({description, numberOfLines = 3}: DescriptionProps) {
  if (!description) return null
  const value = new Value({text: description})
  value.detectFacetsWithoutResolution()
  return (
    <RichText
      value={value}
      numberOfLines={numberOfLines}
      disableLinks
      style={[a.text_md, a.leading_snug]}
    />
  )
}

export const Likes = ({count = 0}: {count?: number}) => (
  <Text
    style={[a.text_sm, a.font_semi_bold, a.leading_snug, useTheme().atoms.text_contrast_medium]}
  >
    {useLikesText(count)}
  </Text>
)
