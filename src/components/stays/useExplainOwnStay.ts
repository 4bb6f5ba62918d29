import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {createOnce} from '@/base/once'
import {showNotice} from '@/components/NoticeSheet'
import type {Stay} from '@/lib/stays/stay'
import {openPlusSheet, openProjectSheet} from '@/state/shell/plus-sheet/plus-store'

/** Nobody books their own room: says so, and leads to where it is run. */
export function useExplainOwnStay() {
  const {t} = useLingui()
  const [once] = useState(() => createOnce((ask: () => Promise<void>) => ask()))
  return ({projectId, title}: Stay) =>
    once(async () => {
      const answer = await showNotice({
        title: t`This is your own place`,
        body: t`Guests can book it. You keep its nights and its price in your business.`,
        actions: [
          {
            key: 'project',
            label: projectId ? t`Open its business` : t`Your businesses`,
            tone: 'strong',
            hint: t`Opens where you run it`,
          },
          {key: 'ok', label: t`OK`},
        ],
      })
      if (answer !== 'project') return
      if (projectId) openProjectSheet(projectId, title)
      else openPlusSheet({name: 'projects'})
    })
}
