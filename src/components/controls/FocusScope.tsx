import {useLingui} from '@lingui/react/macro'
import {
  Children,
  cloneElement,
  type ReactElement,
  type ReactNode,
  type Ref,
  useEffect,
  useRef,
} from 'react'
import {type HostInstance, Pressable, Text, View} from 'react-native'
import {focusReader} from '@/platform/accessibility'
import {useA11y} from '@/state/device/a11y'

/** A page behind an overlay scrolls on in a browser; on a phone nothing is to be locked. */
export const LockScroll = () => null

/** Keeps the screen reader inside an overlay. */
export function FocusScope({children}: {children: ReactNode}) {
  const {screenReaderEnabled} = useA11y()
  return screenReaderEnabled ? <FocusTrap>{children}</FocusTrap> : children
}

type Focusable = ReactElement<{ref?: Ref<HostInstance>}>

function FocusTrap({children}: {children: ReactNode}) {
  const first = useRef<HostInstance>(null)
  const [head, ...others] = Children.toArray(children) as [Focusable, ...ReactNode[]]
  if (head?.props.ref) throw new Error('FocusScope needs to override the ref on its first child.')

  useEffect(() => {
    const timer = setTimeout(() => focusReader(first), 1000)
    return () => clearTimeout(timer)
  }, [])

  const {t} = useLingui()
  const back = () => focusReader(first)
  return (
    <>
      <Edge label={t`Start of the content`} onActivate={back} />
      <View accessibilityViewIsModal>
        {head && cloneElement(head, {ref: first})}
        {others}
      </View>
      <Edge label={t`End of the content`} onActivate={back} />
    </>
  )
}

function Edge({label, onActivate}: {label: string; onActivate: () => void}) {
  const {t} = useLingui()
  return (
    <Pressable
      accessible
      accessibilityLabel={label}
      accessibilityHint={t`Goes back to the start of the content`}
      accessibilityActions={[{name: 'activate', label: 'activate'}]}
      onAccessibilityAction={event => {
        if (event.nativeEvent.actionName === 'activate') onActivate()
      }}
    >
      <Text accessible={false} style={{height: 1, opacity: 0}}>
        {' '}
      </Text>
    </Pressable>
  )
}
