/*
 * Shows a store's page and swaps in a newer state of it without a blank moment between. Each load
 * adds a page behind the one that stands; when it has loaded and had time to be drawn, the older
 * one is removed. Restyling goes another way: `show` and `takeBack` send messages to the mounted
 * pages, while `tries` remembers what isn't saved, so that a page added later can be told too.
 */
import {useLingui} from '@lingui/react/macro'
import {type Ref, useEffect, useImperativeHandle, useRef, useState} from 'react'
import {View} from 'react-native'
import {LoadError} from '@/components/List/LoadError'
import {atoms as a, useTheme} from '@/components/theme'
import {StorePage, type StorePageHandle} from '@/components/web-store/StorePage'
import {type PreviewVars, previewMessage} from '@/lib/web-store/look/vars'
import {PagePlaceholder} from './pieces'
import {createTries, type Trier} from './tries'

export interface LivePageHandle {
  /** Restyles the page at once, before anything is saved. */
  show: (by: Trier, vars: PreviewVars) => void
  /** What was shown is saved. */
  keep: (by: Trier) => void
  /** What was shown will not be saved. */
  takeBack: (by: Trier) => void
  /** Shows what is stored by now, from the part that the anchor names. */
  reload: (anchor?: string) => void
}

interface Props {
  ref: Ref<LivePageHandle>
  address: string
  /** The look that is stored. */
  stored: PreviewVars
  /** Before it is tried again. */
  onRetry?: () => void
}

interface Page {
  id: number
  address: string
}

/** A page that has loaded is drawn a moment later. */
const DRAWN_MS = 100

/** A store's page. Another state of it loads behind the old one, and takes its place when it stands. */
export function LivePage({ref, address, stored, onRetry}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const [tries] = useState(createTries)
  const views = useRef(new Map<number, StorePageHandle>())
  const [seen, setSeen] = useState(address)
  const [pages, setPages] = useState<Page[]>([{id: 0, address}])
  // The id of the page that stood last. It is undefined until a first page has been drawn, and
  // until then a cover with the placeholder or the error lies over everything; later failures get
  // only a row at the bottom.
  const [standing, setStanding] = useState<number>()
  const [hasFailed, setFailed] = useState(false)
  const newest = pages.at(-1)!.id

  const load = (to: string) => {
    // Has to be cleared with each load: the newest page isn't mounted while this is set, so the
    // new one would never begin to load.
    setFailed(false)
    // Keeps the standing page and drops one that was still on its way. With page 0 standing and
    // page 1 loading, another load leaves 0 and 2. The new id is a new key, so even the same
    // address is mounted afresh.
    setPages(now => [
      ...now.filter(({id}) => id === standing),
      {id: now.at(-1)!.id + 1, address: to},
    ])
  }
  if (address !== seen) {
    // Set while rendering, so React renders again before it goes on to the children. Without this
    // line the condition would stay true and the render would repeat without end.
    setSeen(address)
    load(address)
  }

  const tell = (vars: PreviewVars) => {
    for (const view of views.current.values()) view.send(previewMessage(vars))
  }
  // A new page comes with what is stored, so it is told what is still being tried. Refs are set
  // before effects run: its view is in the map by now.
  useEffect(() => {
    const vars = tries.all()
    if (Object.keys(vars).length) views.current.get(newest)?.send(previewMessage(vars))
  }, [newest, tries])

  useImperativeHandle(ref, () => ({
    show(by, vars) {
      tries.add(by, vars)
      tell(vars)
    },
    keep: tries.keep,
    takeBack(by) {
      const before = tries.takeBack(by, stored)
      if (!before) return
      tell(before.vars)
      // Messages can set a value but not remove it. If 'style' tried '--store-font' and neither
      // the stored look nor 'look' has that name, only a fresh page is rid of it.
      if (!before.isWhole) load(address)
    },
    // The anchor goes into the page's own address and not into `seen`, so it doesn't set off a
    // second load.
    reload: anchor => load(anchor ? `${address}#${anchor}` : address),
  }))

  const stand = (page: number) =>
    setTimeout(() => {
      // A newer load may have begun while the timer ran. The older pages are cleared away only if
      // this one is still the newest.
      setPages(now => (now.at(-1)!.id === page ? now.slice(-1) : now))
      setStanding(page)
    }, DRAWN_MS)
  const retry = () => {
    onRetry?.()
    load(address)
  }

  return (
    <View style={[a.flex_1, {backgroundColor: stored['--store-bg']}]}>
      {pages.map(({id, address: uri}, at) => (
        <View
          key={id}
          aria-hidden={at > 0}
          style={[a.absolute, a.inset_0, {zIndex: pages.length - at}]}
        >
          {!(hasFailed && id === newest) && (
            <StorePage
              ref={view => {
                if (view) views.current.set(id, view)
                else views.current.delete(id)
              }}
              address={uri}
              onLoad={() => stand(id)}
              onFail={() => id === newest && setFailed(true)}
            />
          )}
        </View>
      ))}
      {standing === undefined && (
        <View style={[a.absolute, a.inset_0, a.justify_center, atoms.bg, {zIndex: 3}]}>
          {hasFailed ? (
            <LoadError variant="page" sentence={t`The page could not be loaded.`} onRetry={retry} />
          ) : (
            <PagePlaceholder />
          )}
        </View>
      )}
      {standing !== undefined && hasFailed && (
        <View style={[a.absolute, a.left_0, a.right_0, a.bottom_0, atoms.bg, {zIndex: 3}]}>
          <LoadError
            variant="row"
            sentence={t`The latest version could not be loaded.`}
            onRetry={retry}
          />
        </View>
      )}
    </View>
  )
}
