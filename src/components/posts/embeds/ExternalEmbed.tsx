import {Pressable, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {Earth_Stroke2_Corner0_Rounded as Earth} from '@/components/icons/Earth'
import {useReading} from '@/components/kit/reading'
import {useInteractionState} from '@/components/Link/useInteractionState'
import {useLink} from '@/components/Link/useLink'
import {FadingImage} from '@/components/media/FadingImage'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {parseAltFromGIFDescription} from '@/lib/link-meta/gif-description'
import {toNiceDomain} from '@/lib/links/urls'
import {type EmbedPlayerParams, parseEmbedPlayerFromUrl} from '@/lib/strings/embed-player'
import {useExternalEmbedsPrefs} from '@/state/preferences'
import {ExternalGif} from './ExternalGif'
import {ExternalPlayer} from './players/ExternalPlayer'

/** What a card shows, from a post or from the composer's preview. */
export interface Link {
  uri: string
  title: string
  description: string
  thumb?: string
}

interface Props {
  link: Link
  onOpen?: () => void
  style?: StyleProp<ViewStyle>
  /** The preview of one's own GIF needs no badge for its description. */
  hideAlt?: boolean
}

/** A link to an outside page, as a card; a GIF or a player where the page is one. */
export function ExternalEmbed({link, onOpen, style, hideAlt}: Props) {
  const choices = useExternalEmbedsPrefs()
  const known = parseEmbedPlayerFromUrl(link.uri)
  const params = known && choices[known.source] !== 'hide' ? known : undefined
  // A GIF of the GIF search is a picture that somebody sent, and leads nowhere.
  if (params?.isGif && params.dimensions) {
    return (
      <View style={style}>
        <ExternalGif link={link} params={params} hideAlt={hideAlt} />
      </View>
    )
  }
  return <Card link={link} params={params} onOpen={onOpen} style={style} hideAlt={hideAlt} />
}

function Card({link, params, onOpen, style, hideAlt}: Props & {params?: EmbedPlayerParams}) {
  const {atoms} = useTheme()
  const {state: hovered, onIn, onOut} = useInteractionState()
  const {onPress} = useLink({to: link.uri, displayText: '', shouldProxy: true, onPress: onOpen})
  const hasTop = !!params || !!link.thumb
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityLabel={link.title || link.uri}
      onPress={onPress}
      onHoverIn={onIn}
      onHoverOut={onOut}
      style={({pressed}) => [
        a.w_full,
        a.rounded_lg,
        a.overflow_hidden,
        {borderWidth: StyleSheet.hairlineWidth},
        hovered ? atoms.border_contrast_high : atoms.border_contrast_medium,
        pressed && atoms.bg_contrast_25,
        style,
      ]}
    >
      {params?.isGif ? (
        <ExternalGif link={link} params={params} hideAlt={hideAlt} />
      ) : params ? (
        <ExternalPlayer link={link} params={params} />
      ) : link.thumb ? (
        <FadingImage source={link.thumb} style={[a.w_full, a.aspect_card, atoms.bg_contrast_50]} />
      ) : null}
      <Words
        link={link}
        description={params?.isGif ? altOf(link.description) : link.description}
        hasTitle={!params?.isGif}
        hasTop={hasTop}
        hovered={hovered}
      />
    </Pressable>
  )
}

const altOf = (description: string) => parseAltFromGIFDescription(description).alt

interface WordsProps {
  link: Link
  description: string
  hasTitle: boolean
  hasTop: boolean
  hovered: boolean
}

function Words({link, description, hasTitle, hasTop, hovered}: WordsProps) {
  const {atoms} = useTheme()
  const reading = useReading()
  const line = {borderTopWidth: StyleSheet.hairlineWidth}
  const domain = hovered ? atoms.text_contrast_high : atoms.text_contrast_medium
  return (
    <View style={[a.px_md, a.pt_sm, a.pb_sm, hasTop && [line, atoms.border_contrast_low]]}>
      {hasTitle && (
        <Text emoji numberOfLines={3} style={[a.font_semi_bold, a.leading_snug]}>
          {link.title || link.uri}
        </Text>
      )}
      {description !== '' && (
        <Text
          emoji
          numberOfLines={link.thumb ? 2 : 4}
          style={[a.text_sm, a.leading_snug, a.pt_2xs, atoms.text_contrast_high]}
        >
          {description}
        </Text>
      )}
      <View style={[a.mt_sm, line, atoms.border_contrast_low]} />
      <View style={[reading.row, a.align_center, a.gap_xs, a.pt_sm]}>
        <Earth width={13} style={domain} />
        {/* Whose site it is stands at the end. */}
        <Text
          numberOfLines={1}
          ellipsizeMode="head"
          style={[a.flex_shrink, a.text_xs, a.leading_tight, domain]}
        >
          {toNiceDomain(link.uri)}
        </Text>
      </View>
    </View>
  )
}
