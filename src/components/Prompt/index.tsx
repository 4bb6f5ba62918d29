import {useLingui} from '@lingui/react/macro'
import {createContext, type ReactNode, useContext, useId, useRef} from 'react'
import {type GestureResponderEvent, type StyleProp, type TextStyle, View} from 'react-native'
import {SheetBodyContext} from '@/components/BottomSheet/context'
import {Button, ButtonText} from '@/components/Button/Button'
import type {ButtonColor} from '@/components/Button/look'
import * as Dialog from '@/components/Dialog'
import type {OuterProps as DialogProps} from '@/components/Dialog/Outer'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

const PromptContext = createContext({descriptionId: '', isAnswered: {current: false}})
PromptContext.displayName = 'PromptContext'

export const usePromptControl = Dialog.useDialogControl

/** A short question in a sheet. Its buttons close it first and act then. */
export function Outer({control, testID, nativeOptions, onClose, children}: DialogProps) {
  const descriptionId = useId()
  const isAnswered = useRef(false)
  return (
    <Dialog.Outer
      control={control}
      testID={testID}
      onClose={onClose}
      webOptions={{alignCenter: true}}
      nativeOptions={{preventExpansion: true, ...nativeOptions}}
    >
      <Dialog.Handle />
      <PromptContext.Provider value={{descriptionId, isAnswered}}>
        <Dialog.ScrollableInner accessibilityDescribedBy={descriptionId}>
          {children}
        </Dialog.ScrollableInner>
      </PromptContext.Provider>
    </Dialog.Outer>
  )
}

export const Content = ({children}: {children?: ReactNode}) => (
  <View style={a.pb_sm}>{children}</View>
)

export function TitleText({children, style}: {children?: ReactNode; style?: StyleProp<TextStyle>}) {
  const {nameId} = useContext(SheetBodyContext)
  const reading = useReading()
  return (
    <Text
      nativeID={nameId}
      accessibilityRole="header"
      style={[
        a.flex_1,
        a.text_2xl,
        a.font_semi_bold,
        a.pb_xs,
        a.leading_snug,
        reading.typed,
        style,
      ]}
    >
      {children}
    </Text>
  )
}

export function DescriptionText({
  children,
  selectable,
}: {
  children?: ReactNode
  selectable?: boolean
}) {
  const {descriptionId} = useContext(PromptContext)
  const {text_contrast_high} = useTheme().atoms
  const reading = useReading()
  return (
    <Text
      nativeID={descriptionId}
      selectable={selectable}
      style={[a.text_md, a.leading_snug, text_contrast_high, a.pb_lg, reading.typed]}
    >
      {children}
    </Text>
  )
}

export const Actions = ({children}: {children?: ReactNode}) => (
  <View style={[a.w_full, a.gap_sm, a.justify_end]}>{children}</View>
)

/** Closes the prompt and acts then. The first press counts, whatever is pressed while the prompt still leaves. */
function useAnswer() {
  const {close} = Dialog.useDialogContext()
  const {isAnswered} = useContext(PromptContext)
  return (act?: () => void) => {
    if (isAnswered.current) return
    isAnswered.current = true
    close(() => {
      isAnswered.current = false
      act?.()
    })
  }
}

interface ActionProps {
  /** Runs once the prompt has closed. */
  onPress?: (event: GestureResponderEvent) => void
  color?: ButtonColor
  /** What the button says. */
  cta?: string
  testID?: string
}

export function Action({onPress, color = 'primary', cta, testID}: ActionProps) {
  const {t} = useLingui()
  const answer = useAnswer()
  const label = cta || t`Confirm`
  return (
    <Button
      label={label}
      color={color}
      size="large"
      testID={testID}
      onPress={event => answer(() => onPress?.(event))}
    >
      <ButtonText>{label}</ButtonText>
    </Button>
  )
}

export function Cancel({cta}: {cta?: string}) {
  const {t} = useLingui()
  const answer = useAnswer()
  const label = cta || t`Cancel`
  return (
    <Button label={label} color="secondary" variant="solid" size="large" onPress={() => answer()}>
      <ButtonText>{label}</ButtonText>
    </Button>
  )
}

interface BasicProps {
  control: Dialog.DialogControl
  title: string
  description?: string
  cancelButtonCta?: string
  confirmButtonCta?: string
  onConfirm: (event: GestureResponderEvent) => void
  onClose?: () => void
  confirmButtonColor?: ButtonColor
  showCancel?: boolean
}

/** The usual prompt: do it, or don't. A new screen asks by `askFirst` of Alert. */
export function Basic({
  control,
  title,
  description,
  cancelButtonCta,
  confirmButtonCta,
  onConfirm,
  onClose,
  confirmButtonColor,
  showCancel = true,
}: BasicProps) {
  return (
    <Outer control={control} testID="confirmModal" onClose={onClose}>
      <Content>
        <TitleText>{title}</TitleText>
        {description ? <DescriptionText>{description}</DescriptionText> : null}
      </Content>
      <Actions>
        <Action
          cta={confirmButtonCta}
          onPress={onConfirm}
          color={confirmButtonColor}
          testID="confirmBtn"
        />
        {showCancel && <Cancel cta={cancelButtonCta} />}
      </Actions>
    </Outer>
  )
}
