import {useLingui} from '@lingui/react/macro'
import {
  Children,
  cloneElement,
  isValidElement,
  type ReactElement,
  type ReactNode,
  type Ref,
  useEffect,
  useRef,
} from 'react'
import {type HostInstance, Pressable, Text, View} from 'react-native'
import {focusReader} from '@/platform/accessibility'
import {useA11y} from '@/state/device/a11y'

const LEADS_AFTER_MS = 1000

/** For web pages, whose ground scrolls under what lies over it. */
export const LockScroll = () => null

/** Leads a screen reader into what it is around, and keeps it there. */
export function FocusScope({children}: {children: ReactNode}) {
  const {screenReaderEnabled} = useA11y()
  return screenReaderEnabled ? <FocusTrap>{children}</FocusTrap> : children
}

function FocusTrap({children}: {children: ReactNode}) {
  const {t} = useLingui()
  const first = useRef<HostInstance>(null)
  const lead = () => focusReader(first)
  useEffect(() => {
    const timer = setTimeout(() => focusReader(first), LEADS_AFTER_MS)
    return () => clearTimeout(timer)
  }, [])
  return (
    <>
      <Edge label={t`Start of this page`} onActivate={lead} />
      <View>
        {Children.map(children, (child, index) =>
          index === 0 && isValidElement<WithRef>(child) ? withRef(child, first) : child,
        )}
      </View>
      <Edge label={t`End of this page`} onActivate={lead} />
    </>
  )
}

interface WithRef {
  ref?: Ref<HostInstance>
  collapsable?: boolean
}

function withRef(child: ReactElement<WithRef>, ref: Ref<HostInstance>) {
  if (child.props.ref) {
    throw new Error('FocusScope needs to override the ref on its first child.')
  }
  // The phone leaves out a view that only lays out others, and could lead nobody to it.
  return cloneElement(child, {ref, collapsable: false})
}

function Edge({label, onActivate}: {label: string; onActivate: () => void}) {
  const {t} = useLingui()
  return (
    <Pressable
      accessible
      accessibilityLabel={label}
      accessibilityHint={t`Leads back to its beginning`}
      accessibilityActions={[{name: 'activate', label: 'activate'}]}
      onAccessibilityAction={onActivate}
    >
      <Text accessible={false} style={{height: 1, opacity: 0}}>
        {' '}
      </Text>
    </Pressable>
  )
}
