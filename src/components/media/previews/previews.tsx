import {Image} from 'expo-image'
import type {ReactNode} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {Play_Filled_Corner2_Rounded as Play} from '@/components/icons/Play'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {MediaInsetBorder} from '../MediaInsetBorder'

/** A row of small pictures that tells what a post carries. */
export function Outer({children, style}: {children?: ReactNode; style?: StyleProp<ViewStyle>}) {
  const {row} = useReading()
  return <View style={[row, a.gap_xs, style]}>{children}</View>
}

interface Item {
  thumbnail?: string
  alt?: string
}

export function ImageItem({thumbnail, alt, children}: Item & {children?: ReactNode}) {
  return (
    <View
      accessible={!thumbnail}
      accessibilityLabel={thumbnail ? undefined : alt}
      style={[
        a.flex_1,
        a.align_center,
        a.justify_center,
        a.overflow_hidden,
        a.rounded_sm,
        {maxWidth: 100, aspectRatio: 1},
        !thumbnail && {backgroundColor: '#000000'},
      ]}
    >
      {thumbnail && (
        <>
          <Image
            accessible
            accessibilityLabel={alt}
            accessibilityIgnoresInvertColors
            source={{uri: thumbnail}}
            contentFit="cover"
            style={[a.absolute, a.inset_0]}
          />
          <MediaInsetBorder style={a.rounded_sm} />
        </>
      )}
      {children}
    </View>
  )
}

const Mark = () => (
  <View
    style={[
      a.align_center,
      a.justify_center,
      a.rounded_full,
      {width: 40, height: 40, backgroundColor: 'rgba(0,0,0,0.55)'},
    ]}
  >
    <Play width={24} fill="#FFFFFF" />
  </View>
)

export const VideoItem = (item: Item) => (
  <ImageItem {...item}>
    <Mark />
  </ImageItem>
)

export function GifItem(item: Item) {
  const reading = useReading()
  return (
    <ImageItem {...item}>
      <Mark />
      <View
        style={[
          a.absolute,
          a.rounded_xs,
          reading.atStart(4),
          {
            bottom: 4,
            paddingHorizontal: 4,
            paddingVertical: 2,
            backgroundColor: 'rgba(0,0,0,0.75)',
          },
        ]}
      >
        <Text style={[a.font_semi_bold, {color: '#FFFFFF', fontSize: 11, lineHeight: 13}]}>
          GIF
        </Text>
      </View>
    </ImageItem>
  )
}
