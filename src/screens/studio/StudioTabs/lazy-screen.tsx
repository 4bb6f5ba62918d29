import type {ComponentType} from 'react'

const loaded = new Map<unknown, unknown>()

function screenOf<Props>(load: () => ComponentType<Props>) {
  if (!loaded.has(load)) loaded.set(load, load())
  return loaded.get(load) as ComponentType<Props>
}

/** For tabs whose loader hands the screen over at once; the app's own load by `late`. */
export function lazyScreen<Props extends object>(load: () => ComponentType<Props>) {
  // biome-ignore lint/correctness/noComponentHookFactories: called once a tab, as its room is made
  return function V1TabScreen(props: Props) {
    const Screen = screenOf(load)
    return <Screen {...props} />
  }
}
