import {
  type Context,
  createContext,
  Fragment,
  type ReactNode,
  useContext,
  useId,
  useLayoutEffect,
  useState,
} from 'react'
import {createStore, type Store, useStore} from '@/base/store'

type Shown = ReadonlyMap<string, ReactNode>

const createShown = () => createStore<Shown>(new Map())

type Group = Context<Store<Shown>>
interface Props {
  children?: ReactNode
}

function Scope({group: Group, children}: Props & {group: Group}) {
  const [shown] = useState(createShown)
  return <Group.Provider value={shown}>{children}</Group.Provider>
}

function Sent({group, children}: Props & {group: Group}) {
  const shown = useContext(group)
  const id = useId()
  useLayoutEffect(() => {
    shown.set(all => new Map(all).set(id, children))
  }, [shown, id, children])
  useLayoutEffect(
    () => () =>
      shown.set(all => {
        const others = new Map(all)
        others.delete(id)
        return others
      }),
    [shown, id],
  )
  return null
}

/** The children of every mounted portal, the latest on top. */
function Received({group}: {group: Group}) {
  const shown = useStore(useContext(group))
  return [...shown].map(([id, children]) => <Fragment key={id}>{children}</Fragment>)
}

/**
 * Three views that belong together. What is declared in a `Portal` is drawn by the `Outlet` of the
 * nearest `Provider` above it, under the contexts that enclose the outlet. Those that have no provider above them belong
 * together, too: the app itself needs none.
 */
export function createPortalGroup() {
  const group: Group = createContext(createShown())
  group.displayName = 'PortalGroup'
  // biome-ignore-start lint/correctness/noComponentHookFactories: a group is made once, as its module loads
  return {
    Provider: (props: Props) => <Scope group={group} {...props} />,
    Portal: (props: Props) => <Sent group={group} {...props} />,
    Outlet: () => <Received group={group} />,
  }
  // biome-ignore-end lint/correctness/noComponentHookFactories: as above
}

/** The default group: overlays above every screen. */
export const {Provider, Portal, Outlet} = createPortalGroup()
