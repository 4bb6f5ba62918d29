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

/** What the phone itself would draw over the app. */
export function drawPushBanner({title = 'Mirvak', body}: PreviewPush, onTap: () => void) {
  const banner = document.createElement('button')
  banner.dataset.testid = 'pushBanner'
  banner.style.colorScheme = 'light dark'
  Object.assign(banner.style, styles)
  const line = (text: string, weight: string) => {
    const words = document.createElement('span')
    words.textContent = text
    words.style.fontWeight = weight
    words.dir = 'auto'
    banner.append(words)
  }
  line(title, '600')
  if (body) line(body, '400')
  const timer = setTimeout(() => banner.remove(), SHOWN_FOR)
  banner.onclick = () => {
    clearTimeout(timer)
    banner.remove()
    onTap()
  }
  document.body.append(banner)
}
