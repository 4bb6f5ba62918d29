import {Image} from 'expo-image'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'

const SIDE = 64

/** Which pictures stand over each other, column by column. */
const COLUMNS = [
  [],
  [[0]],
  [[0], [1]],
  [[0], [1, 2]],
  [
    [0, 2],
    [1, 3],
  ],
]

/** The pictures of the post that is answered, in one small box. */
export function ComposerReplyToImages({images}: {images: readonly {thumb: string}[]}) {
  const {row} = useReading()
  return (
    <View style={[row, a.rounded_sm, a.overflow_hidden, {width: SIDE, height: SIDE, gap: 2}]}>
      {COLUMNS[images.length]?.map(column => (
        <View key={column[0]} style={[a.flex_1, {gap: 2}]}>
          {column.map(at => (
            <Image
              key={at}
              accessible={false}
              source={{uri: images[at]!.thumb}}
              cachePolicy="memory-disk"
              contentFit="cover"
              accessibilityIgnoresInvertColors
              style={a.flex_1}
            />
          ))}
        </View>
      ))}
    </View>
  )
}
