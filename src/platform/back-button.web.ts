import {preview} from './preview'
import {followFocus, moveTab} from './tab-key'

export const onBackButton = preview.onBack

export function leaveApp() {}

if (typeof document !== 'undefined') {
  let isTaken = false
  // While it is captured: text fields keep the key to themselves.
  document.addEventListener(
    'keydown',
    event => {
      if (event.key !== 'Escape') return
      isTaken = preview.back()
      if (isTaken) event.preventDefault()
    },
    true,
  )
  // A modal closes as the key comes up: the same press must not close what it has just opened.
  window.addEventListener(
    'keyup',
    event => {
      if (event.key === 'Escape' && isTaken) event.stopPropagation()
    },
    true,
  )
  document.addEventListener('keydown', moveTab, true)
  followFocus(document)
}
