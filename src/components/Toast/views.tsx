import {createContext, type ReactNode, useContext} from 'react'
import {View} from 'react-native'
import {Button, type ButtonProps} from '@/components/Button/Button'
import {CircleCheck_Stroke2_Corner0_Rounded as CircleCheck} from '@/components/icons/CircleCheck'
import {CircleInfo_Stroke2_Corner0_Rounded as CircleInfo} from '@/components/icons/CircleInfo'
import type {IconComponent} from '@/components/icons/template'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {Text as KitText} from '@/components/Text/Text'
import {atoms as a, useAlf, useTheme} from '@/components/theme'
import {api, type ToastType} from '@/state/shell/toasts'
import {useToastStyles} from './look'

export const ICONS: Record<ToastType, IconComponent> = {
  default: CircleCheck,
  success: CircleCheck,
  error: CircleInfo,
  warning: Warning,
  info: CircleInfo,
}

interface ToastConfig {
  id: string
  type: ToastType
}

export const ToastConfigContext = createContext<ToastConfig>({id: '', type: 'default'})
ToastConfigContext.displayName = 'ToastConfigContext'

export function ToastConfigProvider({id, type, children}: ToastConfig & {children: ReactNode}) {
  return <ToastConfigContext.Provider value={{id, type}}>{children}</ToastConfigContext.Provider>
}

const useStyles = () => useToastStyles(useContext(ToastConfigContext))

/** Keeps the text on the icon's line at every size step. */
export function useToastFontScaleCompensation() {
  const {fonts} = useAlf()
  return {fontScaleCompensation: Number.parseInt(fonts.scale, 10) * -1 * 0.65}
}

/** A toast's card. */
export function Outer({children}: {children: ReactNode}) {
  const {atoms} = useTheme()
  const {backgroundColor, borderColor} = useStyles()
  const row = useRow()
  return (
    <View
      style={[
        a.flex_1,
        a.p_lg,
        a.rounded_md,
        a.border,
        atoms.shadow_sm,
        row,
        a.gap_sm,
        {paddingVertical: 14, backgroundColor, borderColor},
      ]}
    >
      {children}
    </View>
  )
}

export function Icon({icon}: {icon?: IconComponent}) {
  const {type} = useContext(ToastConfigContext)
  const {iconColor} = useStyles()
  const Shown = icon ?? ICONS[type]
  return <Shown size="md" fill={iconColor} />
}

export function Text({children}: {children?: ReactNode}) {
  const {textColor} = useStyles()
  const {fontScaleCompensation} = useToastFontScaleCompensation()
  const end = useReading().paddingEnd(a.pr_lg.paddingRight)
  return (
    <View style={[a.flex_1, end, {top: fontScaleCompensation}]}>
      <KitText
        selectable={false}
        style={[
          a.text_md,
          a.font_medium,
          a.leading_snug,
          a.pointer_events_none,
          {color: textColor},
        ]}
      >
        {children}
      </KitText>
    </View>
  )
}

/** Something to do about it. The toast has said what it had to say and leaves. */
export function Action({
  label,
  onPress,
  children,
}: Pick<ButtonProps, 'label' | 'onPress'> & {children: ReactNode}) {
  const {id} = useContext(ToastConfigContext)
  const {action} = useStyles()
  return (
    <Button
      label={label}
      style={[a.self_center, a.mx_sm]}
      onPress={event => {
        onPress?.(event)
        if (id) api.dismiss(id)
      }}
    >
      {({pressed, hovered, focused}) => {
        const {backgroundColor, textColor} =
          pressed || hovered || focused ? action.interacted : action.base
        return (
          <>
            <View
              style={[
                a.absolute,
                a.curve_continuous,
                {top: -5, bottom: -5, left: -9, right: -9, borderRadius: 6, backgroundColor},
              ]}
            />
            <KitText style={[a.text_md, a.font_medium, a.leading_snug, {color: textColor}]}>
              {children}
            </KitText>
          </>
        )
      }}
    </Button>
  )
}
