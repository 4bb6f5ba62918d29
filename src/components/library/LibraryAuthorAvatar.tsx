/*
 * Shows an author's picture in a circle, or initials when loadableUrl yields no address to load.
 * The size name picks both the diameter and the letter size, and the accent colour serves the
 * letters, the pale ground and the ring.
 */
import {Image} from 'expo-image'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {AVATAR} from '@/lib/library/look'
import {loadableUrl} from '@/lib/links/urls'
import {initialsOf} from '@/lib/strings/initials'
import {libraryColors} from './colors'

/**
 * Font sizes under the same names as AVATAR; a size added there needs one here.
 */
const LETTERS = {sm: 12, md: 16, lg: 24, xl: 32} as const

interface Props {
  uri?: string | null
  name: string
  size?: keyof typeof AVATAR
  ring?: boolean
  style?: StyleProp<ViewStyle>
}

/** The face of an author, or the first letters of their name. */
export function LibraryAuthorAvatar({uri, name, size = 'md', ring = false, style}: Props) {
  // The ground adds 20 to this colour as a hex alpha, about 13 percent, which needs the accent in
  // the six digit form.
  const {accent} = libraryColors(useTheme())
  const width = AVATAR[size]
  // Also the recycling key, so a reused list cell drops the former author's picture when the
  // address changes.
  const picture = loadableUrl(uri)
  return (
    <View
      style={[
        styles.face,
        {width, height: width, borderRadius: width / 2, backgroundColor: `${accent}20`},
        ring && {borderWidth: 2, borderColor: accent},
        style,
      ]}
    >
      {picture ? (
        <Image
          source={picture}
          contentFit="cover"
          transition={200}
          recyclingKey={picture}
          style={[a.w_full, a.h_full]}
        />
      ) : (
        <Text
          aria-hidden
          allowFontScaling={false}
          style={[a.font_bold, {color: accent, fontSize: LETTERS[size]}]}
        >
          {initialsOf(name)}
        </Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  face: {overflow: 'hidden', alignItems: 'center', justifyContent: 'center'},
})
