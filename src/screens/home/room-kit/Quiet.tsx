/*
 * Draws what a room shows when it has no content: a gradient picture, a title, a sentence and, if
 * the caller gives a way on, a button. The kind picks icon and colours from one table, and Quiet
 * passes it on to Plate. QuietTile is separate from these and fills the place of a card by its
 * height alone.
 */
import {LinearGradient} from 'expo-linear-gradient'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Live_Stroke2_Corner0_Rounded as Live} from '@/components/icons/Live'
import {Play_Stroke2_Corner2_Rounded as Play} from '@/components/icons/Play'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

type RoomKind = 'live' | 'watch'

/**
 * Both entries have the same shape, so Plate can take either apart without asking which kind it
 * has. With "as const" the colours stay a fixed pair in the types, not a string array of unknown
 * length.
 */
const ART = {
  live: {Icon: Live, colors: ['#FFB36B', '#7A5CFF'] as const},
  watch: {Icon: Play, colors: ['#5EE7D8', '#0285FE'] as const},
}

/** The picture of a room. */
export function Plate({kind, size, radius}: {kind: RoomKind; size: number; radius: number}) {
  // The icon grows with the plate: at the size of 112 that Quiet asks for, it is about 47 wide.
  // The gradient runs from the top left corner to the bottom right.
  const {Icon, colors} = ART[kind]
  return (
    <LinearGradient
      colors={colors}
      start={{x: 0, y: 0}}
      end={{x: 1, y: 1}}
      style={[
        a.align_center,
        a.justify_center,
        a.curve_continuous,
        {width: size, height: size, borderRadius: radius},
      ]}
    >
      <Icon width={size * 0.42} fill="#FFFFFF" />
    </LinearGradient>
  )
}

interface QuietProps {
  kind: RoomKind
  title: string
  body: string
  /** Another try, where it failed. */
  way?: {label: string; onPress: () => void}
}

/** A room with nothing in it. */
export function Quiet({kind, title, body, way}: QuietProps) {
  const {text_contrast_medium} = useTheme().atoms
  return (
    <View testID={`quiet-${kind}`} style={[a.align_center, a.px_3xl, {paddingVertical: 72}]}>
      <Plate kind={kind} size={112} radius={28} />
      <Text
        accessibilityRole="header"
        style={[a.text_xl, a.font_bold, a.text_center, a.leading_snug, a.pt_xl]}
      >
        {title}
      </Text>
      <Text style={[a.text_md, a.text_center, a.leading_snug, a.pt_xs, text_contrast_medium]}>
        {body}
      </Text>
      {way && (
        <Button
          label={way.label}
          color="secondary"
          size="large"
          style={a.mt_xl}
          onPress={way.onPress}
        >
          <ButtonText>{way.label}</ButtonText>
        </Button>
      )}
    </View>
  )
}

/** Stands for a card that is on its way. */
export const QuietTile = ({height}: {height: number}) => (
  <View style={[useTheme().atoms.bg_contrast_50, {height, borderRadius: 14}]} />
)
