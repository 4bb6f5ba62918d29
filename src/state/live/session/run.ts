import {onceShown} from '@/platform/app-state'

/** Somebody left while something was still being prepared. */
export class LeftError extends Error {
  override name = 'LeftError'
}

/**
 * One attempt to be in a live. Everything that it opens is handed over to it with the way to close it, and
 * is closed in the moment when the attempt ends; what arrives even later is closed at once.
 */
export class Run {
  isOver = false
  private readonly ends: (() => void)[] = []

  /** Gives the value back, so that it can stand around what opens something. */
  own<T>(value: T, close: (value: T) => void): T {
    if (this.isOver) close(value)
    else this.ends.push(() => close(value))
    this.check()
    return value
  }

  onEnd(close: () => void) {
    if (this.isOver) close()
    else this.ends.push(close)
  }

  /** After every wait: nobody may be on air who has left. */
  check() {
    if (this.isOver) throw new LeftError('Left')
  }

  async wait<T>(answer: Promise<T>): Promise<T> {
    const value = await answer
    this.check()
    return value
  }

  /** What leads away from it can be on the glass before everything is closed. */
  endBehind() {
    if (this.isOver) return
    this.isOver = true
    void onceShown().then(() => this.close())
  }

  end() {
    if (this.isOver) return
    this.isOver = true
    this.close()
  }

  private close() {
    for (const close of this.ends.reverse()) {
      try {
        close()
      } catch {
        // The others still have to be closed.
      }
    }
    this.ends.length = 0
  }
}
