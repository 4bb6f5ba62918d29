import {readFileSync} from 'node:fs'
import {SourceMap} from 'node:module'

export interface Fault {
  /**
   * What a phone does: `crash` ends the app, `logged` is only noted, `rejected` is a promise that nobody watches,
   * `refused` a call that the native side turns down, and `native` a property at which it ends the app.
   */
  kind: 'crash' | 'logged' | 'rejected' | 'refused' | 'native'
  message: string
  /** Places in the app's and its libraries' sources, the innermost first. */
  stack: string[]
  /** What was done when it happened. */
  during: string
}

const IN_COMPONENTS = /\s+This error is located at:/
const MOST_PLACES = 12
const MOST_COMPONENTS = 6
const isOwn = (place: string) => place.startsWith('src/')

/** All that went wrong in the app, with the places in its sources. */
export class Faults {
  readonly all: Fault[] = []
  during = 'start'
  private map?: SourceMap

  constructor(
    private readonly bundle: string,
    private readonly mapFile?: string,
  ) {}

  add(kind: Fault['kind'], error: unknown) {
    const {message, stack} = (error ?? {}) as Error
    // React names after the message in which components it happened.
    const [words, components = ''] = String(message ?? error).split(IN_COMPONENTS)
    const fault = {
      kind,
      message: words,
      stack: [
        ...this.places(String(stack ?? '')).slice(0, MOST_PLACES),
        ...this.places(components).filter(isOwn).slice(0, MOST_COMPONENTS),
      ],
      during: this.during,
    }
    this.all.push(fault)
    return fault
  }

  /** What the native side refuses: the app may catch it, and then nobody would hear of it. */
  refuse(message: string): never {
    const error = new Error(message)
    this.add('refused', error)
    throw error
  }

  /** As one reads them: what was done, what came of it, and the places in the sources. */
  told = () =>
    this.all.map(({kind, during, message, stack}) =>
      [`${during}: ${kind}: ${message}`, ...stack].join('\n  '),
    )

  places(stack: string) {
    const found = [...stack.matchAll(/([^\s(@/]+\.(?:js|bundle)):(\d+):(\d+)/g)]
    return found.flatMap(([whole, file, line, column]) => {
      if (file !== this.bundle) return []
      return this.place(Number(line), Number(column)) ?? whole
    })
  }

  /** Where a place of the bundle lies in the sources; `exactly`, only if that very line came from there. */
  place(line: number, column: number, exactly = false) {
    if (!this.mapFile) return
    this.map ??= new SourceMap(JSON.parse(readFileSync(this.mapFile, 'utf8')))
    const entry = this.map.findEntry(line - 1, column - 1)
    if (!('originalSource' in entry) || (exactly && entry.generatedLine !== line - 1)) return
    return `${entry.originalSource.replace(/^.*?(?=(node_modules|src)\/)/, '')}:${entry.originalLine + 1}`
  }
}
