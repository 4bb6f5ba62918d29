/** Short messages over whatever screen is open: `import * as Toast from '@/components/Toast'`. */
import {atoms as a} from '@/components/theme'
import {Outlet} from './host'

export {
  api,
  DURATION,
  show,
  showError,
  type ToastOptions,
  type ToastType,
} from '@/state/shell/toasts'
export {Outer} from './content'
export {Action, Icon, Text, ToastConfigProvider} from './views'

/** Above all screens, once. */
export const ToastOutlet = () => <Outlet pauseWhenPageIsHidden gap={a.gap_sm.gap} />
