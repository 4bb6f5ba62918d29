/*
 * Draws the placeholder for an empty listening or reading page: a gradient cover with a still wave
 * or a page icon, then a heading and a line of explanation. The one `mode` prop picks the cover,
 * the icon and both texts, so they can't disagree.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {PageText_Stroke2_Corner0_Rounded as PageText} from '@/components/icons/PageText'
import {SpineWave} from '@/components/spine/SpineWave'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {LibraryGradientCover} from '../LibraryGradientCover'

/**
 * Serves as both height and width of the cover, which makes it a square; its corner radius of 28
 * is a quarter of this.
 */
const SIZE = 112

/** There is nothing to listen to, or to read. */
export function Quiet({mode}: {mode: 'listen' | 'read'}) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  // A third mode would fall to the reading side in each of the three choices below.
  const isListen = mode === 'listen'
  return (
    <View testID={`quiet-${mode}`} style={[a.align_center, a.px_3xl, {paddingVertical: 72}]}>
      <LibraryGradientCover slug={mode} height={SIZE} borderRadius={28} style={{width: SIZE}}>
        <View style={[a.flex_1, a.align_center, a.justify_center]}>
          {isListen ? (
            <View style={{transform: [{scale: 2.2}]}}>
              <SpineWave playing={false} dims={false} color="#FFFFFF" />
            </View>
          ) : (
            <PageText size="2xl" fill="#FFFFFF" />
          )}
        </View>
      </LibraryGradientCover>
      <Text
        accessibilityRole="header"
        style={[a.text_xl, a.font_bold, a.text_center, a.leading_snug, a.pt_xl]}
      >
        {isListen ? t`Nothing to listen to here` : t`Nothing to read here`}
      </Text>
      <Text style={[a.text_md, a.text_center, a.leading_snug, a.pt_xs, text_contrast_medium]}>
        {isListen
          ? t`As soon as a text has a voice, it will appear here.`
          : t`As soon as there are texts, they will appear here.`}
      </Text>
    </View>
  )
}
