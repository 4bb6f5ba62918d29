import {preview} from './preview'
import {moveTab} from './tab-key'

export const onBackButton = preview.onBack

export function leaveApp() {}

if (typeof document !== 'undefined') {
  // While it is captured: text fields keep the key to themselves.
  document.addEventListener(
    'keydown',
    event => {
      if (event.key === 'Escape' && preview.back()) event.preventDefault()
    },
    true,
  )
  document.addEventListener('keydown', moveTab, true)
}
