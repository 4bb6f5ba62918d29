/** A component as React keeps it: what of it is read here. */
interface Fiber {
  flags: number
  memoizedProps: {testID?: unknown} | null
  type: unknown
  child: Fiber | null
  sibling: Fiber | null
  alternate: Fiber | null
}

declare global {
  var drawnRows: Set<object>
}

/**
 * Runs in the page, before the app: React tells its developer tools of every drawing, and the rows that
 * are drawn gather in `drawnRows`. They are told by how their `testID` begins. Written with
 * methods alone: the build marks named functions with a helper that the page does not have.
 */
export function watchRows(prefix: string) {
  const PERFORMED_WORK = 1
  const rows = new Set<object>()
  const tools = {
    supportsFiber: true,
    renderers: new Map(),
    checkDCE() {},
    onScheduleFiberRoot() {},
    inject() {
      return 1
    },
    onCommitFiberUnmount() {},
    onCommitFiberRoot(_: number, {current}: {current: Fiber}) {
      tools.look(current, current.alternate, false)
    },
    look(now: Fiber, before: Fiber | null, isInRow: boolean) {
      const isRow = !isInRow && String(now.memoizedProps?.testID).startsWith(prefix)
      const isDrawn = now !== before && !!(now.flags & PERFORMED_WORK)
      const isDrawnRow = isRow && isDrawn && typeof now.type === 'function'
      // A component has two fibers, which take turns.
      if (isDrawnRow && !(before && rows.has(before))) rows.add(now)
      if (before && now.child === before.child) return
      for (let child = now.child; child; child = child.sibling) {
        tools.look(child, child.alternate, isInRow || isDrawnRow)
      }
    },
  }
  Object.assign(globalThis, {drawnRows: rows, __REACT_DEVTOOLS_GLOBAL_HOOK__: tools})
}
