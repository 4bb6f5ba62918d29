import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {STUDIO_MODELS, useStudioModel} from '@/state/studio/assistant-model'

/** With which of its models the assistant answers in the studio. */
export function ModelChoice() {
  const {t} = useLingui()
  const {listed, row, textStart} = useReading()
  const {atoms} = useTheme()
  const [chosen, choose] = useStudioModel()
  return (
    <View
      role="radiogroup"
      aria-label={t`The assistant’s model`}
      style={[a.px_sm, a.py_md, a.gap_sm]}
    >
      <Text style={[a.text_sm, textStart, atoms.text_contrast_medium]}>
        {t`The assistant’s model`}
      </Text>
      <View style={[row, a.gap_sm]}>
        {STUDIO_MODELS.map(model => {
          const isChosen = model.id === chosen.id
          return (
            <Pressable
              key={model.id}
              accessibilityRole="radio"
              accessibilityLabel={listed([model.label, t(model.description)])}
              aria-checked={isChosen}
              hitSlop={{top: 6, bottom: 6}}
              onPress={() => choose(model)}
              style={({pressed}) => [
                styles.model,
                isChosen ? atoms.bg_contrast_100 : atoms.bg_contrast_25,
                pressed && {opacity: 0.6},
              ]}
            >
              <Text style={[a.text_sm, isChosen && a.font_bold]}>{model.label}</Text>
            </Pressable>
          )
        })}
      </View>
      <Text style={[a.text_xs, textStart, atoms.text_contrast_medium]}>
        {t(chosen.description)}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  model: {flex: 1, alignItems: 'center', paddingVertical: 8, borderRadius: 10},
})
