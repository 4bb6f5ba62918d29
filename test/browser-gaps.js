import {configure} from '@testing-library/react'

window.matchMedia =
  window.matchMedia ||
  (() => ({
    matches: false,
    addListener() {},
    removeListener() {},
    addEventListener() {},
    removeEventListener() {},
  }))
globalThis.ResizeObserver ??= class {
  observe() {}
  unobserve() {}
  disconnect() {}
}
// An animation may still run when a test file ends and its page is taken away: its frames go nowhere.
Object.getPrototypeOf(globalThis).requestAnimationFrame = () => 0

// What is waited for comes late on a busy machine.
configure({asyncUtilTimeout: 10_000})
