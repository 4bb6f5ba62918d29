import type {ReactNode} from 'react'
import {View} from 'react-native'
import {atoms as a} from '@/components/theme'
import type {ShownToast} from '@/state/shell/toasts'
import {Action, Outer as Card, Icon, Text, ToastConfigProvider} from './views'

export function Outer({children}: {children: ReactNode}) {
  return (
    <View style={[a.px_xl, a.w_full]}>
      <Card>{children}</Card>
    </View>
  )
}

/** What a toast shows: its text on a card, or the view that it was given. */
export function Content({toast: {id, type, view, action}}: {toast: ShownToast}) {
  if (!type) return view
  return (
    <ToastConfigProvider id={id} type={type}>
      {typeof view === 'string' ? (
        <Outer>
          <Icon />
          <Text>{view}</Text>
          {action && (
            <Action label={action.label} onPress={action.press}>
              {action.label}
            </Action>
          )}
        </Outer>
      ) : (
        view
      )}
    </ToastConfigProvider>
  )
}
