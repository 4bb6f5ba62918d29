import {useState} from 'react'
import {PlusPage} from '@/shell/bottom-bar/plus/PlusPage'
import {ProjectGoContext} from '@/shell/business/go'
import type {PageContext} from '@/shell/shop/SellerPages'
import {dropHubPages} from '@/state/shell/hub/entries'
import {useHubPage} from '@/state/shell/hub/page'
import type {PlusRoute} from '@/state/shell/plus-sheet/plus-store'
import {roomPageFor} from './room-page'
import {SheetFrame} from './SheetFrame'

interface Props {
  route: PlusRoute
  title: string
  ctx: PageContext
  /** The project that the page is about is no more. */
  onGone?: () => void
}

/** A page of the plus sheet among those of the hub. */
export function SheetRoomPage({route, title, ctx, onGone}: Props) {
  const {isTop, back, push} = useHubPage()
  const open = (next: PlusRoute) => push({name: 'sheet', route: next, title: ''})
  const [go] = useState(() => (screen: string, params?: object) => {
    const page = roomPageFor(screen, params)
    if (page) push(page)
    else ctx.openScreen(screen, params)
    return true
  })
  return (
    <SheetFrame title={title} ctx={ctx}>
      <ProjectGoContext.Provider value={go}>
        <PlusPage
          route={route}
          isTop={isTop}
          back={(route.name === 'project' && onGone) || back}
          push={open}
          replace={open}
          onGone={dropHubPages}
        />
      </ProjectGoContext.Provider>
    </SheetFrame>
  )
}
