import {perWorld} from '../world/per-world'

/** Whoever plays a part takes one step so often, in milliseconds. */
const STEP_MS = 8000

/**
 * Kitchens, drivers and couriers act by themselves, so that an order or a ride goes on while somebody tries
 * the app. A test stops the clock and takes each step itself.
 */
export class OtherSide {
  private readonly steps = new Map<string, () => void>()
  private timer?: ReturnType<typeof setInterval>

  /** `step` moves everything of one kind on by one. */
  join(name: string, step: () => void) {
    this.steps.set(name, step)
  }

  start() {
    this.stop()
    this.timer = setInterval(() => this.step(), STEP_MS)
    this.timer.unref()
  }

  stop() {
    clearInterval(this.timer)
  }

  /** Of all, or of one kind alone. */
  step(name?: string) {
    if (name !== undefined && !this.steps.has(name)) throw new Error(`Nobody plays "${name}"`)
    for (const [one, step] of this.steps) if (name === undefined || one === name) step()
  }
}

export const otherSideOf = perWorld(() => new OtherSide())
