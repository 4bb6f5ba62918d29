import type {I18n, MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {drawIndex} from './draw-index'

const LINES: {[tool: string]: MessageDescriptor[]} = {
  ride: [msg`Where are we going?`, msg`Where should the car take you?`],
  eat: [msg`What are you hungry for?`, msg`What shall it be today?`],
  stay: [msg`Where do you want to wake up?`, msg`Which nights, and where?`],
  do: [msg`What do you feel like doing?`, msg`What shall we do with the day?`],
  money: [msg`Who gets what?`, msg`What shall I do with your money?`],
}
const OTHERS = [msg`What can I do for you?`, msg`What shall we do?`, msg`Tell me what you need.`]

/** With which words a page of the assistant begins: the same for one session, others for the next. */
export function openerLine(i18n: I18n, tool: string, session = ''): string {
  const lines = Object.hasOwn(LINES, tool) ? LINES[tool]! : OTHERS
  return i18n._(lines[drawIndex(tool, session, lines.length)]!)
}
