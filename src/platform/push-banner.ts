/*
 * Draws look-alikes of system notifications as plain DOM elements on top of the page. Both kinds
 * come from one builder and are appended to the body. A push banner goes by itself, on a tap or
 * when its time is up; a call banner stays until the caller runs the function it got back. Presses
 * are reported through callbacks, and no state is shared between banners.
 */
import type {CallAction, CallNotification} from './call-notification'
import type {PreviewPush} from './preview'

const SHOWN_FOR = 5000

const styles: Partial<CSSStyleDeclaration> = {
  position: 'fixed',
  insetBlockStart: '12px',
  insetInline: '12px',
  zIndex: '2147483647',
  display: 'grid',
  gap: '2px',
  padding: '12px 16px',
  border: '0',
  borderRadius: '20px',
  background: 'light-dark(#F3F4F8, #2A2D34)',
  color: 'light-dark(#1A1C20, #ECEEF2)',
  boxShadow: '0 6px 24px rgb(0 0 0 / 0.28)',
  font: '14px/1.4 system-ui, sans-serif',
  textAlign: 'start',
  cursor: 'pointer',
}

/**
 * The caller picks the tag because HTML allows no button inside another, and a call banner holds
 * two.
 */
function draw(tag: 'button' | 'div', testid: string, [title, body]: (string | undefined)[]) {
  const banner = document.createElement(tag)
  banner.dataset.testid = testid
  // Lets light-dark() in the styles follow the user's setting, whatever scheme the page around
  // declares.
  banner.style.colorScheme = 'light dark'
  Object.assign(banner.style, styles)
  const line = (text: string, weight: string) => {
    const words = document.createElement('span')
    words.textContent = text
    words.style.fontWeight = weight
    words.dir = 'auto'
    banner.append(words)
  }
  if (title) line(title, '600')
  if (body) line(body, '400')
  return banner
}

/** What the phone itself would draw over the app. */
export function drawPushBanner({title = 'Mirvak', body}: PreviewPush, onTap: () => void) {
  const banner = draw('button', 'pushBanner', [title, body])
  const timer = setTimeout(() => banner.remove(), SHOWN_FOR)
  banner.onclick = () => {
    clearTimeout(timer)
    // The banner goes before the callback runs, so it is gone even if that throws.
    banner.remove()
    onTap()
  }
  document.body.append(banner)
}

/** A call, which lies there with its buttons until it is removed. */
export function drawCallBanner(call: CallNotification, onPress: (action: CallAction) => void) {
  const banner = draw('div', 'callBanner', [call.title, call.body])
  banner.onclick = () => onPress('default')
  const buttons = document.createElement('div')
  Object.assign(buttons.style, {display: 'flex', gap: '24px', paddingBlockStart: '10px'})
  for (const action of ['answer', 'decline'] as const) {
    const button = document.createElement('button')
    button.textContent = call[action]
    Object.assign(button.style, {font: 'inherit', fontWeight: '600', cursor: 'pointer'})
    Object.assign(button.style, {padding: '4px 0', border: '0', background: 'none'})
    button.style.color = 'inherit'
    button.onclick = event => {
      // Else the click would bubble to the banner, and a press on decline would report 'decline'
      // and then 'default'.
      event.stopPropagation()
      onPress(action)
    }
    buttons.append(button)
  }
  banner.append(buttons)
  document.body.append(banner)
  return () => banner.remove()
}
