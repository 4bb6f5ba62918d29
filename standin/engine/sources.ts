import type {Engine} from './engine'
import type {Faults} from './faults'
import type {Any} from './realm'

/** The app's own modules by the names of their files: a bundle has numbers for them. */
export class Sources {
  private readonly numbers = new Map<string, number>()

  constructor(
    private readonly engine: Engine,
    code: string,
    faults: Faults,
  ) {
    const lines = code.split('\n')
    let begin = 0
    lines.forEach((line, at) => {
      if (line.startsWith('__d(')) begin = at
      const number = /^\},\s*(\d+),\s*\[/.exec(line)?.[1]
      if (!number) return
      // The first lines of a module are the bundler's own.
      for (let look = begin + 2; look < at; look++) {
        const column = lines[look].search(/\S/)
        const place = column < 0 ? undefined : faults.place(look + 1, column + 1, true)
        if (!place) continue
        this.numbers.set(place.replace(/:\d+$/, ''), Number(number))
        break
      }
    })
  }

  names = () => [...this.numbers.keys()]

  /** What a file exports, as the app itself gets it. */
  read(file: string): Any {
    const number = this.numbers.get(file)
    if (number === undefined) throw new Error(`The bundle has no ${file}`)
    return this.engine.global.__r(number)
  }
}
