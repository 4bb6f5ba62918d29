import {type ComponentType, lazy} from 'react'

type Like<View> = View extends ComponentType<infer Props> ? ComponentType<Props> : never

/** A view whose module loads when it is first shown. */
export const late = <Module, Name extends keyof Module>(load: () => Promise<Module>, name: Name) =>
  lazy(async () => ({default: (await load())[name] as Like<Module[Name]>}))
