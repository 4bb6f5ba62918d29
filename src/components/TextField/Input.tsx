import {type ComponentProps, type ComponentType, type ReactNode, useContext, useRef} from 'react'
import {type StyleProp, TextInput, type TextInputInstance, View, type ViewStyle} from 'react-native'
import {InSurface} from '@/components/Button/context'
import {HITSLOP_20} from '@/components/kit/hitslop'
import {readingOf} from '@/components/kit/reading'
import {useInteractionState} from '@/components/Link/useInteractionState'
import {atoms as a, flatten, resolveTextStyle, tokens, useAlf} from '@/components/theme'
import {hasArabicChars} from '@/locale/direction'
import {useAutoFocus} from '@/platform/auto-focus'
import {useRTL} from '@/state/language/direction'
import {type InputRef, TextFieldContext} from './context'
import {type Chrome, chromeLook} from './look'

interface RootProps {
  isInvalid?: boolean
  /** Laid out from the right; without it as the app's language is. */
  isArabic?: boolean
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** The row of a field: an icon, the input and what stands after it. */
export function Root({isInvalid = false, isArabic, style, children}: RootProps) {
  const rtl = useRTL()
  const inputRef = useRef<TextInputInstance>(null)
  const {state: hovered, onIn: onHoverIn, onOut: onHoverOut} = useInteractionState()
  const {state: focused, onIn: onFocus, onOut: onBlur} = useInteractionState()
  const right = isArabic ?? rtl
  return (
    <TextFieldContext.Provider
      value={{
        inputRef,
        hovered,
        onHoverIn,
        onHoverOut,
        focused,
        onFocus,
        onBlur,
        isInvalid,
        isArabic: right,
      }}
    >
      <View style={[readingOf(right).row, a.align_center, a.relative, a.w_full, a.px_md, style]}>
        {children}
      </View>
    </TextFieldContext.Provider>
  )
}

type PlatformProps = ComponentProps<typeof TextInput>

export interface InputProps extends Omit<PlatformProps, 'placeholder'> {
  /** The accessible name, and the placeholder where none is given. */
  label: string
  placeholder?: string | null
  isInvalid?: boolean
  inputRef?: InputRef | ((input: TextInputInstance | null) => void)
  chrome?: Chrome
}

const TEXT = {
  ...a.relative,
  ...a.z_20,
  ...a.flex_1,
  ...a.text_md,
  ...a.px_xs,
  lineHeight: tokens.fontSize.md * 1.2,
  minWidth: 0,
  paddingTop: 8,
  paddingBottom: 9,
  outlineWidth: 0,
  outlineStyle: 'solid',
} as const

/** An input of the kit that is built on the platform's, or on one that takes the same properties. */
export function createInput(Platform: ComponentType<PlatformProps>) {
  return function Input(props: InputProps) {
    const field = useContext(TextFieldContext)
    const {theme, fonts} = useAlf()
    const raised = useContext(InSurface)
    useAutoFocus(field.inputRef, !!props.autoFocus)
    if (!field.inputRef)
      return (
        <Root isInvalid={props.isInvalid}>
          <Input {...props} />
        </Root>
      )
    const {
      label,
      placeholder,
      isInvalid = false,
      inputRef,
      chrome = 'default',
      style,
      onFocus,
      onBlur,
      ...rest
    } = props
    const {palette, atoms} = theme
    const arabic = hasArabicChars(rest.value || rest.defaultValue || placeholder || label)
    const text = flatten([
      TEXT,
      atoms.text,
      readingOf(field.isArabic).textStart,
      rest.multiline && {textAlignVertical: 'top', minHeight: 80},
      style,
    ])
    const join = (input: TextInputInstance | null) => {
      for (const ref of [field.inputRef, inputRef]) {
        if (typeof ref === 'function') ref(input)
        else if (ref) ref.current = input
      }
    }
    const state = {...field, raised, invalid: field.isInvalid || isInvalid}
    return (
      <>
        <Platform
          accessibilityHint=""
          hitSlop={HITSLOP_20}
          {...rest}
          accessibilityLabel={label}
          ref={join}
          onFocus={event => {
            field.onFocus()
            onFocus?.(event)
          }}
          onBlur={event => {
            field.onBlur()
            onBlur?.(event)
          }}
          placeholder={placeholder === null ? undefined : placeholder || label}
          placeholderTextColor={chrome === 'kit' ? palette.contrast_600 : palette.contrast_500}
          style={resolveTextStyle(text ?? {}, fonts, arabic)}
        />
        <View
          style={[
            a.absolute,
            a.inset_0,
            a.z_10,
            a.pointer_events_none,
            chromeLook(theme, chrome, state),
          ]}
        />
      </>
    )
  }
}

export const Input = createInput(TextInput)
