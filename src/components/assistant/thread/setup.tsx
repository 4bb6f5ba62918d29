import type {I18n, MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {Camera_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {Image_Stroke2_Corner0_Rounded as Picture} from '@/components/icons/Image'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, statusColors, useTheme} from '@/components/theme'
import type {SetupStep} from '@/lib/assistant/api/setup'
import {Dots} from './Dots'
import {Pill} from './Pill'

const LABELS: {[tool: string]: MessageDescriptor} = {
  look_at_link: msg`Looking at your link`,
  create_business: msg`Opening your shop`,
  add_items: msg`Putting things on the shelf`,
  change_item: msg`Changing something on the shelf`,
  set_look: msg`Choosing its look`,
  get_business: msg`Looking at your shop`,
  go_live: msg`Turning the sign to “open”`,
}

export const stepLabel = (i18n: I18n, tool: string) =>
  i18n._(Object.hasOwn(LABELS, tool) ? LABELS[tool]! : msg`Working on it`)

/** What the assistant does for a new business, step by step. */
export function SetupSteps({steps}: {steps: readonly SetupStep[]}) {
  const {i18n} = useLingui()
  const theme = useTheme()
  const {row} = useReading()
  const quiet = theme.atoms.text_contrast_medium
  const {success, danger} = statusColors(theme)
  if (!steps.length) return null
  return (
    <View accessibilityLiveRegion="polite" style={a.gap_sm}>
      {steps.map(({id, tool, status}) => (
        <Animated.View
          key={id}
          entering={FadeIn.duration(180)}
          style={[row, a.align_center, a.gap_sm]}
        >
          <View style={[a.align_center, a.justify_center, {width: 22, height: 22}]}>
            {status === 'running' ? (
              <Dots color={quiet.color} />
            ) : status === 'done' ? (
              <Check size="sm" style={{color: success}} />
            ) : (
              <Warning size="sm" style={{color: danger}} />
            )}
          </View>
          <Text style={[a.flex_1, a.text_sm, quiet]}>{stepLabel(i18n, tool)}</Text>
        </Animated.View>
      ))}
    </View>
  )
}

interface ChoicesProps {
  choices: readonly string[]
  onChoose: (choice: string) => void
  onPhotos?: () => void
  onCamera?: () => void
}

/** How its question can be answered with a tap. */
export function SetupChoices({choices, onChoose, onPhotos, onCamera}: ChoicesProps) {
  const {t} = useLingui()
  const {row, rtl} = useReading()
  if (!choices.length && !onPhotos && !onCamera) return null
  return (
    <View style={[row, a.flex_wrap, a.gap_sm]}>
      {choices.map(choice => (
        <Pill key={choice} label={choice} isRTL={rtl} onPress={() => onChoose(choice)} />
      ))}
      {onPhotos && (
        <Pill
          label={t`Photos`}
          mark={{kind: 'glyph', glyph: Picture}}
          isRTL={rtl}
          onPress={onPhotos}
        />
      )}
      {onCamera && (
        <Pill
          label={t`Camera`}
          mark={{kind: 'glyph', glyph: Camera}}
          isRTL={rtl}
          onPress={onCamera}
        />
      )}
    </View>
  )
}

export function SetupFailed({kind}: {kind: string}) {
  const {t} = useLingui()
  return (
    <Text
      accessibilityLiveRegion="polite"
      style={[a.text_md, a.leading_snug, {color: statusColors(useTheme()).danger}]}
    >
      {kind === 'limit'
        ? t`That is all the assistant can do for your shop today.`
        : t`That did not work. Nothing of yours is lost.`}
    </Text>
  )
}
