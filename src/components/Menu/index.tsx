import {useLingui} from '@lingui/react/macro'
import {
  cloneElement,
  Fragment,
  isValidElement,
  type ReactElement,
  type ReactNode,
  useContext,
} from 'react'
import {type AccessibilityRole, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {itemsOf} from '@/components/kit/items'
import {useInteractionState} from '@/components/Link/useInteractionState'
import {atoms as a, useTheme} from '@/components/theme'
import {IslandEmbedContext, MenuContext, useMenuContext} from './context'
import {ContainerItem, Item, type ViewProps} from './items'

export {IslandEmbedContext, useMenuContext} from './context'
export {ContainerItem, Item, ItemIcon, ItemRadio, ItemText, LabelText} from './items'

export const useMenuControl = Dialog.useDialogControl

/** A menu: its trigger and its `Outer` find each other through it. */
export function Root({children, control}: {children?: ReactNode; control?: Dialog.DialogControl}) {
  const own = Dialog.useDialogControl()
  return <MenuContext.Provider value={{control: control ?? own}}>{children}</MenuContext.Provider>
}

export interface TriggerChildProps {
  IS_NATIVE: true
  control: Dialog.DialogControl
  state: {hovered: false; focused: boolean; pressed: boolean}
  props: {
    ref: null
    onPress: () => void
    onFocus: () => void
    onBlur: () => void
    onPressIn: () => void
    onPressOut: () => void
    accessibilityHint?: string
    accessibilityLabel: string
    accessibilityRole: AccessibilityRole
  }
}

interface TriggerProps {
  children: (trigger: TriggerChildProps) => ReactNode
  label: string
  role?: AccessibilityRole
  hint?: string
}

/** Whatever `children` draws opens the menu, if it spreads `props` on a pressable. */
export function Trigger({children, label, role = 'button', hint}: TriggerProps) {
  const {control} = useMenuContext()
  const focus = useInteractionState()
  const press = useInteractionState()
  return children({
    IS_NATIVE: true,
    control,
    state: {hovered: false, focused: focus.state, pressed: press.state},
    props: {
      ref: null,
      onPress: control.open,
      onFocus: focus.onIn,
      onBlur: focus.onOut,
      onPressIn: press.onIn,
      onPressOut: press.onOut,
      accessibilityHint: hint,
      accessibilityLabel: label,
      accessibilityRole: role,
    },
  })
}

export function Outer({
  children,
  showCancel = false,
}: {
  children?: ReactNode
  showCancel?: boolean
}) {
  const {t} = useLingui()
  const menu = useMenuContext()
  const embedded = useContext(IslandEmbedContext)
  if (embedded) return <View style={{gap: 4}}>{children}</View>
  return (
    <Dialog.Outer control={menu.control} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <MenuContext.Provider value={menu}>
        <Dialog.ScrollableInner label={t`Menu`} contentContainerStyle={a.px_lg}>
          <View style={{gap: 4}}>
            {children}
            {showCancel && <Cancel />}
          </View>
        </Dialog.ScrollableInner>
      </MenuContext.Provider>
    </Dialog.Outer>
  )
}

function Cancel() {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  return (
    <Button
      label={t`Close the menu`}
      size="small"
      variant="ghost"
      color="secondary"
      onPress={() => close()}
    >
      <ButtonText>{t`Cancel`}</ButtonText>
    </Button>
  )
}

const isRow = (node: ReactNode): node is ReactElement<ViewProps> =>
  isValidElement(node) && (node.type === Item || node.type === ContainerItem)

const plain = {borderRadius: 0, borderWidth: 0}

/** A rounded block of items, parted by lines. */
export function Group({children, style}: ViewProps) {
  const {atoms} = useTheme()
  return (
    <View style={[a.rounded_lg, a.overflow_hidden, style]}>
      {itemsOf(children)
        .filter(({node}) => isRow(node))
        .map(({key, node}, index) => (
          <Fragment key={key}>
            {index > 0 && <View style={[a.border_b, atoms.border_contrast_low]} />}
            {isRow(node) && cloneElement(node, {style: plain})}
          </Fragment>
        ))}
    </View>
  )
}

export function Divider() {
  const {palette} = useTheme()
  return (
    <View
      style={{
        height: 1,
        marginVertical: 4,
        marginHorizontal: 8,
        backgroundColor: palette.contrast_100,
      }}
    />
  )
}
