/*
 * Shows the one attachment that waits to be sent, with a way to take it back. The type decides
 * everything: an image is drawn from its own uri, while the other types get an icon in a frame of
 * the same size. Under the name of the type stands a detail where there is one.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {View} from 'react-native'
import {Document_Stroke2_Corner0_Rounded as Document} from '@/components/icons/Document'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {VideoClip_Stroke2_Corner0_Rounded as Video} from '@/components/icons/VideoClip'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {minuteClock} from '@/lib/strings/clock'
import type {Staged} from '@/state/messages/drafts'
import {Strip} from './Strip'

const THUMB = 56
/**
 * Image is left out on purpose of the lookup: a type added to Staged needs an entry here, or it
 * has no icon to show.
 */
const ICONS = {document: Document, location: Pin, video: Video}

/** What goes out with the next message. The words in the field go under it. */
export function StagedPreview({
  staged: {type, params},
  onClear,
}: {
  staged: Staged
  onClear: () => void
}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const frame = [a.rounded_md, atoms.bg_contrast_50, {width: THUMB, height: THUMB}]
  const names = {image: t`Photo`, video: t`Video`, document: t`Document`, location: t`Your place`}
  const Icon = type === 'image' ? undefined : ICONS[type]
  // A film of unknown length is staged with duration 0, which makes this 0 and not a text. The !!
  // below keeps that bare number from being rendered outside a Text.
  const detail =
    type === 'video'
      ? params.duration && minuteClock(params.duration)
      : type === 'document'
        ? params.fileName
        : params.address
  return (
    <Strip closeLabel={t`Don’t send it`} onClose={onClear}>
      {Icon ? (
        <View style={[a.align_center, a.justify_center, frame]}>
          <Icon size="lg" fill={atoms.text_contrast_medium.color} />
        </View>
      ) : (
        <Image accessibilityIgnoresInvertColors source={{uri: params.uri}} style={frame} />
      )}
      <View style={a.flex_1}>
        <Text style={[a.text_sm, a.font_semi_bold]}>{names[type]}</Text>
        {!!detail && (
          <Text numberOfLines={2} style={[a.text_xs, a.leading_snug, atoms.text_contrast_medium]}>
            {detail}
          </Text>
        )}
      </View>
    </Strip>
  )
}
