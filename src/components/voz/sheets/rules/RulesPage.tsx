import {SheetScroll, useSheetTitle} from '@/components/MirvakSheet'
import type {SigRules} from '@/lib/voz/engine/rules'
import {Rules} from './Rules'

/** The rules as the page of a sheet. */
export function RulesPage({title, rules}: {title: string; rules: SigRules}) {
  useSheetTitle(title)
  return (
    <SheetScroll fit>
      <Rules rules={rules} />
    </SheetScroll>
  )
}
