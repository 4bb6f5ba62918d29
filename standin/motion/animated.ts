/*
 * Answers React Native's animation module by waiting out an animation and then jumping to its end.
 * startAnimatingNode sets a timer, kept in running by animation id; when it fires, the node takes
 * its final value and finish emits the event. Calls arrive by name, or as one flat list that
 * queueAndExecuteBatchedOperations cuts up with the OPERATIONS table and passes to the same
 * functions.
 */
import type {Engine} from '../engine/engine'
import type {Any} from '../engine/realm'
import type {Given} from '../modules/modules'
import type {Fabric} from '../views/fabric'
import {AnimatedValues} from './animated-values'

/** The order in which React Native numbers them, with the count of what each takes. */
const OPERATIONS: [string, number][] = [
  ['createAnimatedNode', 2],
  ['updateAnimatedNodeConfig', 2],
  ['getValue', 1],
  ['startListeningToAnimatedNodeValue', 1],
  ['stopListeningToAnimatedNodeValue', 1],
  ['connectAnimatedNodes', 2],
  ['disconnectAnimatedNodes', 2],
  ['startAnimatingNode', 3],
  ['stopAnimation', 1],
  ['setAnimatedNodeValue', 2],
  ['setAnimatedNodeOffset', 2],
  ['flattenAnimatedNodeOffset', 1],
  ['extractAnimatedNodeOffset', 1],
  ['connectAnimatedNodeToView', 2],
  ['disconnectAnimatedNodeFromView', 2],
  ['restoreDefaultValues', 1],
  ['dropAnimatedNode', 1],
  ['addAnimatedEventToView', 3],
  ['removeAnimatedEventFromView', 3],
  ['addListener', 1],
  ['removeListener', 1],
]
const FRAME_MS = 1000 / 60

/** React Native's own animations: only how long they take and where they end is real. */
export function animated(engine: Engine, fabric: Fabric): Record<string, Given> {
  const values = new AnimatedValues(fabric)
  const running = new Map<number, NodeJS.Timeout>()
  // The event goes out only if the id was still running, so stopping an animation that has already
  // ended stays silent.
  const finish = (animationId: number, finished: boolean) => {
    clearTimeout(running.get(animationId))
    if (running.delete(animationId)) {
      engine.emit('onNativeAnimatedModuleAnimationFinished', [{animationId, finished}])
    }
  }
  const operations: Record<string, (...args: Any[]) => void> = {
    createAnimatedNode: (tag, config) => values.create(tag, config),
    updateAnimatedNodeConfig: (tag, config) => values.create(tag, config),
    connectAnimatedNodes: (parent, child) => values.connect(parent, child),
    connectAnimatedNodeToView: (props, view) => values.moves(props, view),
    // The value goes back as an event, not as a return value.
    getValue: tag => engine.emit('onNativeAnimatedModuleGetValue', {tag, value: values.get(tag)}),
    setAnimatedNodeValue: (tag, value) => values.set(tag, value),
    dropAnimatedNode: tag => values.drop(tag),
    stopAnimation: id => finish(id, false),
    startAnimatingNode: (id, tag, {frames, toValue, iterations = 1}) => {
      // Thirty frames last 500 ms. Animations that bring no frames get 300 ms.
      const wait = frames ? frames.length * FRAME_MS : 300
      const end = () => {
        // Set before the event, so that a listener finds the final value in place.
        if (toValue !== undefined) values.set(tag, toValue)
        finish(id, true)
      }
      // A negative count means endless, and gets a timer of about 12 days; a delay of 2 ** 31 or
      // more would make Node fire almost at once. unref lets the process exit while animations are
      // still waiting.
      running.set(id, setTimeout(end, iterations < 0 ? 2 ** 30 : wait * iterations).unref())
    },
  }
  return {
    NativeAnimatedModule: {
      ...operations,
      queueAndExecuteBatchedOperations: (list: Any[]) => {
        for (let at = 0; at < list.length; ) {
          // Operations are numbered from 1. The list 10, 7, 0.5, 17, 7 sets node 7 to 0.5 and then
          // drops it.
          const [name, count] = OPERATIONS[list[at] - 1]
          // An operation without a function here is passed over, but its arguments must still be
          // counted below, or the rest of the list would be read out of step.
          operations[name]?.(...[...list].slice(at + 1, at + 1 + count))
          at += 1 + count
        }
      },
    },
  }
}
