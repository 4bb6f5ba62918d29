/*
 * Builds a sheet from plain page elements and lays it over the app. The draw functions make loose
 * parts, which the caller hands to show. Opening adds a veil to the page, listens for back and
 * sets the preview's app state to background; close undoes all three. A press beside the card or a
 * back only calls onClose, so the caller must call close for the sheet to go.
 */
import {preview} from './preview'

/** A sheet of another company that lies over the app. It is drawn without the app's own design. */

const CARD: Partial<CSSStyleDeclaration> = {
  position: 'fixed',
  insetInline: '0',
  bottom: '0',
  margin: '0 auto',
  maxWidth: '480px',
  boxSizing: 'border-box',
  display: 'grid',
  gap: '12px',
  padding: '20px 20px 28px',
  borderRadius: '16px 16px 0 0',
  background: 'light-dark(#FFFFFF, #1C1C1E)',
  color: 'light-dark(#1A1A1A, #F2F2F2)',
  font: '15px/1.4 system-ui, sans-serif',
  direction: 'ltr',
  textAlign: 'left',
}

const BUTTON: Partial<CSSStyleDeclaration> = {
  padding: '13px 16px',
  border: '0',
  borderRadius: '8px',
  font: 'inherit',
  fontWeight: '600',
  cursor: 'pointer',
}

const FIELD: Partial<CSSStyleDeclaration> = {
  padding: '12px',
  border: '1px solid light-dark(#D5D5DA, #48484A)',
  borderRadius: '8px',
  background: 'transparent',
  color: 'inherit',
  font: 'inherit',
  fontSize: '16px',
}

function make<Name extends keyof HTMLElementTagNameMap>(
  name: Name,
  text: string,
  styles: Partial<CSSStyleDeclaration>,
) {
  const element = document.createElement(name)
  element.textContent = text
  Object.assign(element.style, styles)
  return element
}

export const drawText = (text: string, styles: Partial<CSSStyleDeclaration> = {}) =>
  make('div', text, styles)

/**
 * The colours are spread after the common style; a button that is not the main one takes the grey
 * pair.
 */
export function drawButton(text: string, onPress: () => void, isMain = true) {
  const colours = isMain
    ? {background: '#0A66D6', color: '#FFFFFF'}
    : {background: 'light-dark(#F0F0F3, #2C2C2E)', color: 'inherit'}
  const button = make('button', text, {...BUTTON, ...colours})
  button.type = 'button'
  button.onclick = onPress
  return button
}

export function drawField(label: string) {
  const field = make('input', '', FIELD)
  field.setAttribute('aria-label', label)
  field.placeholder = label
  field.inputMode = 'numeric'
  field.autocomplete = 'off'
  return field
}

/** A list of which one is chosen, the first at the beginning. */
export function drawChoice(name: string, options: {value: string; text: string}[]) {
  const list = make('div', '', {display: 'grid', gap: '8px'})
  // An empty list leaves this undefined, and chosen() then returns undefined.
  let value = options[0]?.value
  for (const option of options) {
    const row = make('label', '', {display: 'flex', gap: '10px', cursor: 'pointer'})
    const radio = make('input', '', {})
    Object.assign(radio, {type: 'radio', name, checked: option.value === value})
    // The shared name lets the browser clear the other radios, so only the newly chosen one has to
    // store its value.
    radio.onchange = () => {
      value = option.value
    }
    row.append(radio, option.text)
    list.append(row)
  }
  // chosen is a function because value changes with each press; a plain value would stay at the
  // first option.
  return {list, chosen: () => value}
}

export interface OutsideSheet {
  /** Puts these in place of what it shows. */
  show: (...parts: HTMLElement[]) => void
  /**
   * Takes the sheet off the page, stops listening for back and makes the app active again.
   */
  close: () => void
}

/** While it is up, the phone counts the app as in the background. Escape and a press beside it close it. */
export function openOutsideSheet(label: string, onClose: () => void): OutsideSheet {
  const veil = make('div', '', {position: 'fixed', inset: '0', background: 'rgb(0 0 0 / 0.5)'})
  veil.style.colorScheme = 'light dark'
  veil.style.zIndex = '2147483000'
  const card = make('div', '', CARD)
  card.setAttribute('role', 'dialog')
  card.setAttribute('aria-label', label)
  card.dataset.testid = 'outsideSheet'
  veil.append(card)
  veil.onclick = ({target}) => {
    // Presses inside the card bubble up to the veil as well, but their target is another element,
    // so they don't close the sheet.
    if (target === veil) onClose()
  }
  const stopBack = preview.onBack(() => {
    onClose()
    return true
  })
  document.body.append(veil)
  preview.appState.set('background')
  return {
    // The earlier parts leave the card, and what was typed or chosen in them is kept only by
    // whoever still holds them.
    show: (...parts) => card.replaceChildren(...parts),
    close() {
      stopBack()
      veil.remove()
      preview.appState.set('active')
    },
  }
}
