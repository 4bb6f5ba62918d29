import {StyleSheet, Text, type TextStyle, View} from 'react-native'
import {scriptOf} from '@/components/Text/script'
import {resolveTextStyle} from '@/components/theme/fonts'
import type {EditorTextStyle} from '@/lib/video-editor/composition'

/** Texts are measured for a canvas of this width. */
const CANVAS_WIDTH = 360
/** What stands around the letters of an outlined text, in parts of their size. */
const OUTLINE = 0.05
const SIDES = [-1, 0, 1]
  .flatMap(x => [-1, 0, 1].map(y => [x, y] as const))
  .filter(([x, y]) => x || y)

/** How a text's letters look. The app's second face has its own weights, as its first one does. */
export function lettersOf(style: EditorTextStyle, text: string, scale: number): TextStyle {
  const fontSize = style.fontSize * scale
  const look: TextStyle = {
    fontSize,
    lineHeight: fontSize * 1.25,
    fontWeight: style.bold ? '700' : '400',
    fontStyle: style.italic ? 'italic' : 'normal',
    textDecorationLine: style.underline ? 'underline' : 'none',
    textAlign: style.alignment,
    color: style.color,
  }
  const isRound = style.fontFamily === 'Vazirmatn'
  if (style.fontFamily && !isRound) return {...look, fontFamily: style.fontFamily}
  const own = {scale: '0', scaleMultiplier: 1, family: 'theme'} as const
  return resolveTextStyle(look, own, isRound || scriptOf(text) === 'arabic')
}

const isLight = (color: string) => {
  const [red = 0, green = 0, blue = 0] = (color.match(/[\da-f]{2}/gi) ?? []).map(part =>
    Number.parseInt(part, 16),
  )
  return 0.299 * red + 0.587 * green + 0.114 * blue > 128
}

/** A text as it will stand in the video. */
export function CanvasText({
  text,
  style,
  canvasWidth,
}: {
  text: string
  style: EditorTextStyle
  canvasWidth: number
}) {
  const letters = lettersOf(style, text, canvasWidth / CANVAS_WIDTH)
  const outline = (style.fontSize * OUTLINE * canvasWidth) / CANVAS_WIDTH
  const behind = isLight(style.color) ? '#000000' : '#FFFFFF'
  return (
    <View style={{maxWidth: canvasWidth * 0.92}}>
      {style.stroke &&
        SIDES.map(([x, y]) => (
          <Text
            key={`${x} ${y}`}
            aria-hidden
            allowFontScaling={false}
            style={[
              letters,
              styles.behind,
              {color: behind, transform: [{translateX: x * outline}, {translateY: y * outline}]},
            ]}
          >
            {text}
          </Text>
        ))}
      <Text
        allowFontScaling={false}
        style={[letters, style.shadow && !style.stroke && styles.shadow]}
      >
        {text}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  behind: {...StyleSheet.absoluteFill},
  shadow: {
    textShadowColor: 'rgba(0,0,0,0.55)',
    textShadowOffset: {width: 0, height: 1},
    textShadowRadius: 6,
  },
})
