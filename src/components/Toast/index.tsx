/** Short messages over whatever screen is open: `import * as Toast from '@/components/Toast'`. */
import {isValidElement, type ReactElement, type ReactNode} from 'react'
import {View} from 'react-native'
import {atoms as a} from '@/components/theme'
import {isCancelledError} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {randomUUID} from '@/platform/random'
import {api, type HostOptions, Outlet} from './host'
import type {ToastType} from './look'
import {Outer as Card, Icon, Text, ToastConfigProvider} from './views'

export {api} from './host'
export type {ToastType} from './look'
export {Action, Icon, Text, ToastConfigProvider} from './views'

export const DURATION = 3000

export type ToastOptions = Partial<HostOptions> & {type?: ToastType}

/** Above all screens, once. */
export const ToastOutlet = () => <Outlet pauseWhenPageIsHidden gap={a.gap_sm.gap} />

export function Outer({children}: {children: ReactNode}) {
  return (
    <View style={[a.px_xl, a.w_full]}>
      <Card>{children}</Card>
    </View>
  )
}

/** Shows a text, or a view made of the blocks of this module. */
export function show(content: string | ReactElement, options: ToastOptions = {}) {
  const {type = 'default', position, ...others} = options
  const id = randomUUID()
  api.custom(
    <ToastConfigProvider id={id} type={type}>
      {viewOf(content)}
    </ToastConfigProvider>,
    {
      ...others,
      id,
      duration: options.duration ?? DURATION,
      isPlain: typeof content === 'string',
      ...(position && {position}),
    },
  )
}

/** Tells why something failed, unless it was given up on purpose. `text` stands for the error's words. */
export function showError(error: unknown, text = cleanError(error)) {
  if (!isCancelledError(error)) show(text, {type: 'error'})
}

function viewOf(content: unknown): ReactElement {
  if (typeof content === 'string')
    return (
      <Outer>
        <Icon />
        <Text>{content}</Text>
      </Outer>
    )
  if (isValidElement(content)) return content
  throw new Error(`A toast can be a text or a view element, not ${typeof content}`)
}
