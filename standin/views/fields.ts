/*
 * Plays the text fields: it remembers their texts by tag and which one has the focus, and shows or
 * hides the keyboard along with it. Orders from the app come in through behaviour, while type and
 * submit do what a user would. Each change of focus or text goes back to the app as events through
 * Fabric.tell.
 */
import type {Behaviour, Fabric} from './fabric'
import {Keyboard} from './keyboard'
import type {Node} from './nodes'

/** The fields that one writes into: one at a time has the keyboard. */
export class Fields {
  private readonly keyboard: Keyboard
  private readonly texts = new Map<number, string>()
  private focused?: Node
  private changes = 0

  constructor(private readonly fabric: Fabric) {
    this.keyboard = new Keyboard(fabric)
  }

  readonly behaviour: Behaviour = {
    mounted: node => {
      if (node.props.autoFocus) this.focus(node)
    },
    command: (node, name, [, text]) => {
      if (name === 'focus') this.focus(node)
      if (name === 'blur') this.blur(node)
      if (name === 'setTextAndSelection' && typeof text === 'string') this.texts.set(node.tag, text)
    },
  }

  /** Types a text in place of what the field holds. */
  type(node: Node, text: string) {
    this.focus(node)
    // Stored before the events go out, so whatever Change sets off already finds the new text.
    this.texts.set(node.tag, text)
    const selection = {start: text.length, end: text.length}
    this.tell(node, 'Change', {text, eventCount: ++this.changes}, true)
    this.tell(node, 'SelectionChange', {selection})
  }

  /** Presses the keyboard's own button. */
  submit(node: Node) {
    this.tell(node, 'SubmitEditing', {text: this.textOf(node)}, true)
  }

  private focus(node: Node) {
    // Tags are compared because a newer version of the same field is another Node object.
    if (this.focused?.tag === node.tag) return
    // The former field tells Blur and EndEditing before the new one tells Focus.
    if (this.focused) this.blur(this.focused)
    this.focused = node
    this.tell(node, 'Focus', {}, true)
    this.keyboard.show(node.tag)
  }

  private blur(node: Node) {
    if (this.focused?.tag !== node.tag) return
    this.focused = undefined
    this.tell(node, 'Blur', {}, true)
    this.tell(node, 'EndEditing', {text: this.textOf(node)})
    this.keyboard.hide()
  }

  private textOf = ({tag}: Node) => this.texts.get(tag) ?? ''

  private tell(node: Node, event: string, news: Record<string, unknown>, isUrgent = false) {
    this.fabric.tell(node, `top${event}`, {target: node.tag, ...news}, isUrgent)
  }
}
