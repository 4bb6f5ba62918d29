import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef} from 'react'
import {type HostInstance, ScrollView, View} from 'react-native'
import {useSharedValue} from 'react-native-reanimated'
import {Button, ButtonText} from '@/components/Button/Button'
import {useRow} from '@/components/kit/row'
import {Layer} from '@/components/layer/Layer'
import {Shade} from '@/components/layer/Shade'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {focusReader} from '@/platform/accessibility'
import {type AlertButton, type WaitingAlert, waitingAlerts} from '@/platform/alert'

/** An alert as a phone draws it: it closes first and runs the button's handler then. */
export function AlertCard({id, title, message, buttons, options}: WaitingAlert) {
  const {t} = useLingui()
  const {atoms, name} = useTheme()
  const row = useRow()
  const card = useRef<HostInstance>(null)
  const end = (then?: () => void) => {
    if (!waitingAlerts.get().some(alert => alert.id === id)) return
    waitingAlerts.set(alerts => alerts.filter(alert => alert.id !== id))
    then?.()
  }
  const dismiss = () => {
    if (options.cancelable) end(options.onDismiss)
  }
  const shown = useSharedValue(1)
  useEffect(() => focusReader(card), [])

  const choices: AlertButton[] = buttons.length ? buttons : [{text: t`OK`}]
  return (
    <Layer above leave={dismiss}>
      <Shade shown={shown} onPress={dismiss} />
      <View
        style={[a.flex_1, a.align_center, a.justify_center, a.p_3xl, {pointerEvents: 'box-none'}]}
      >
        <View
          ref={card}
          role="alertdialog"
          aria-modal
          accessibilityLabel={title}
          tabIndex={-1}
          style={[
            a.w_full,
            a.pt_2xl,
            a.pb_md,
            a.gap_sm,
            atoms.shadow_sm,
            {
              maxWidth: 320,
              maxHeight: '100%',
              borderRadius: 26,
              outlineWidth: 0,
              outlineStyle: 'solid',
              backgroundColor: SHEET_INKS[name].plain.ground,
            },
          ]}
        >
          {/* With the largest letters they are longer than a phone. */}
          <ScrollView style={a.flex_shrink} contentContainerStyle={[a.gap_sm, a.px_2xl]}>
            <Text accessibilityRole="header" style={[a.text_xl, a.font_semi_bold]}>
              {title}
            </Text>
            {message ? <Text style={[a.text_md, atoms.text_contrast_high]}>{message}</Text> : null}
          </ScrollView>
          <View style={[row, a.flex_wrap, a.justify_end, a.px_md, a.pt_md, a.gap_xs]}>
            {choices.map((button, index) => (
              <Button
                key={index}
                label={button.text ?? t`OK`}
                variant="ghost"
                size="small"
                color={button.style === 'destructive' ? 'negative' : 'primary'}
                onPress={() => end(button.onPress)}
                style={{maxWidth: '100%'}}
              >
                <ButtonText>{button.text ?? t`OK`}</ButtonText>
              </Button>
            ))}
          </View>
        </View>
      </View>
    </Layer>
  )
}
