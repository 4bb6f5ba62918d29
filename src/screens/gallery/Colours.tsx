/*
 * Paints each palette ramp as a strip, then the four text strengths on three grounds, then the
 * named gradients. The strips come from the palette's own entries, filtered by the start of their
 * name, so they follow the theme and any step added to it.
 */
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, LinearGradientBackground, useTheme} from '@/components/theme'
import {Line, Sample} from './pieces'

const ramps = ['contrast', 'primary', 'positive', 'negative'] as const
const texts = ['text', 'text_contrast_high', 'text_contrast_medium', 'text_contrast_low'] as const

/**
 * Reads the number after the first underscore, so 'contrast_25' gives 25. Compared as text, 100
 * would come before 25. A matching name without a number there would give NaN and upset the order.
 */
const step = (name: string) => Number(name.split('_')[1])

/** The palette's ramps, from the ground's side to the text's, and the texts on their grounds. */
export function Colours() {
  const {palette, atoms} = useTheme()
  // Style objects and not colour strings, which is why they go straight into the style list and
  // are keyed by index.
  const grounds = [atoms.bg, atoms.bg_contrast_25, atoms.bg_contrast_50]
  return (
    <View style={a.gap_lg}>
      {ramps.map(ramp => (
        <Sample key={ramp} label={ramp}>
          <View style={[a.flex_row, a.rounded_md, a.overflow_hidden]}>
            {Object.entries(palette)
              .filter(([name]) => name.startsWith(ramp))
              .sort(([a], [b]) => step(a) - step(b))
              .map(([name, backgroundColor]) => (
                <View key={name} style={[a.flex_1, {height: 36, backgroundColor}]} />
              ))}
          </View>
        </Sample>
      ))}
      {grounds.map((ground, index) => (
        <View key={index} style={[a.p_md, a.gap_2xs, a.rounded_md, ground]}>
          {texts.map(name => (
            <Text key={name} style={[a.text_sm, atoms[name]]}>
              {name}
            </Text>
          ))}
        </View>
      ))}
      <Line>
        {(['sky', 'dusk', 'star'] as const).map(gradient => (
          <LinearGradientBackground
            key={gradient}
            gradient={gradient}
            style={[a.flex_1, a.rounded_md, {height: 48}]}
          />
        ))}
      </Line>
    </View>
  )
}
