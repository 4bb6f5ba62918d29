import {preview} from './preview'

export const onBackButton = preview.onBack

export function leaveApp() {}

if (typeof document !== 'undefined') {
  document.addEventListener('keydown', event => {
    if (event.key === 'Escape' && preview.back()) event.preventDefault()
  })
}
