/** Timers by their name: one that is started again begins anew. */
export class Timers {
  private readonly running = new Map<string, () => void>()

  start(name: string, ms: number, run: () => void) {
    this.stop(name)
    const timer = setTimeout(() => {
      // Removed before run, because run may start the same name again: the link's 'again' timer
      // does so through mend and restart. Removing it afterwards would drop the new entry, and
      // stop could no longer clear that timeout.
      this.running.delete(name)
      run()
    }, ms)
    this.running.set(name, () => clearTimeout(timer))
  }

  repeat(name: string, ms: number, run: () => void) {
    this.stop(name)
    const timer = setInterval(run, ms)
    this.running.set(name, () => clearInterval(timer))
  }

  isRunning = (name: string) => this.running.has(name)

  stop(name: string) {
    this.running.get(name)?.()
    this.running.delete(name)
  }

  stopAll() {
    for (const name of [...this.running.keys()]) this.stop(name)
  }
}
