import {View} from 'react-native'
import {useQuietGround} from '@/components/Button/context'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {FadingImage} from '@/components/media/FadingImage'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {LinkMeta} from '@/lib/link-meta/link-meta'
import {toNiceDomain} from '@/lib/links/urls'

const PICTURE = {width: 96, height: 64}

/** The card that others will see, in small. Without a link it waits. */
export function LinkPreview({link}: {link?: Pick<LinkMeta, 'url' | 'title' | 'image'>}) {
  const {atoms} = useTheme()
  const {row} = useReading()
  const ground = useQuietGround()
  const isBare = !!link && !link.image
  const site = link && toNiceDomain(link.url).replace(/^www\./, '')
  return (
    <View
      testID="liveLinkPreview"
      style={[row, a.align_center, a.gap_md, a.rounded_lg, isBare ? a.p_md : a.p_sm, ground]}
    >
      {!link && (
        <View style={[PICTURE, a.align_center, a.justify_center]}>
          <Loader size="md" />
        </View>
      )}
      {!!link?.image && <FadingImage source={link.image} style={[PICTURE, a.rounded_md]} />}
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={2} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {link?.title || site}
        </Text>
        {!!link?.title && (
          <Text numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium]}>
            {site}
          </Text>
        )}
      </View>
    </View>
  )
}
