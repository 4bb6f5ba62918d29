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
