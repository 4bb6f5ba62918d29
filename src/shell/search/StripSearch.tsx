import {Layer} from '@/components/layer/Layer'
import {closeStripSearch, useStripSearch} from '@/state/search/strip-search'
import {StripSearchPage} from './StripSearchPage'

/** The page on which a search or a question is typed, as long as one is open. */
export function StripSearch() {
  const page = useStripSearch()
  if (!page) return null
  const {mode, query, over, leave, clip} = page
  return (
    <Layer fills leave={closeStripSearch}>
      <StripSearchPage
        origin={mode}
        initialQuery={query}
        over={over}
        onLeaveUnder={leave}
        clip={clip}
      />
    </Layer>
  )
}
