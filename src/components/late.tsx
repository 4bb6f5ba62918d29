import {type ComponentType, lazy, useState} from 'react'

type PropsOf<View> = View extends ComponentType<infer Props> ? Props : never

export interface Preloaded {
  preload(): Promise<unknown>
  isLoaded(): boolean
}

/**
 * A view whose module loads when it is first shown. What was preloaded by then is drawn at once:
 * React would hold back a view that arrives late for a third of a second.
 */
export function late<Module, Name extends keyof Module>(load: () => Promise<Module>, name: Name) {
  type View = ComponentType<PropsOf<Module[Name]> & object>
  let loaded: View | undefined
  const preload = async () => {
    loaded ??= (await load())[name] as View
    return {default: loaded}
  }
  const Later = lazy(preload) as unknown as View
  // biome-ignore lint/correctness/noComponentHookFactories: called once a view, as its list loads
  function Late(props: PropsOf<Module[Name]> & object) {
    // Chosen once: another type of view would be another view.
    const [View] = useState(() => loaded ?? Later)
    return <View {...props} />
  }
  return Object.assign(Late, {preload, isLoaded: () => loaded !== undefined})
}
