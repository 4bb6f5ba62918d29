import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import {showNotice} from '@/components/NoticeSheet'
import {type HouseTable, housePlayers} from '@/lib/mariass/match/house-tables'
import type {MariassState} from '@/lib/mariass/types'
import {startState} from '@/state/mariass/match/useLocalMatch'
import {saveMatch, useSavedMatch} from '@/state/mariass/saved'
import {getSettings, type MariassSettings} from '@/state/mariass/settings'

/** A match that is open on this phone. Another key is another one. */
export interface HouseMatch {
  key: number
  initial: MariassState
  names: string[]
  settings: MariassSettings
}

/** Matches against the house. `me` is the player's name. */
export function useHouseMatches(me: string, onOpen: (match: HouseMatch) => void) {
  const {t, i18n} = useLingui()
  const saved = useSavedMatch()
  const isAsking = useRef(false)

  const start = (others: readonly string[], settings: MariassSettings) => {
    const names = [me, ...others]
    const initial = startState(settings)
    saveMatch({state: initial, names, settings, savedAt: Date.now()})
    onOpen({key: Date.now(), initial, names, settings})
  }
  const resume = () => {
    if (!saved) return
    const {state, names, settings} = saved
    onOpen({key: Date.now(), initial: state, names: [me, ...names.slice(1)], settings})
  }
  /** A match that is kept is dropped for a new one only when its player says so. */
  const mayReplace = async () => {
    if (!saved) return true
    // A second tap asks nothing more.
    if (isAsking.current) return false
    isAsking.current = true
    const [ours, theirs] = saved.state.scores.map(score => i18n.number(score))
    const answer = await showNotice({
      title: t`A match is still waiting for you`,
      body: t`Us ${ours}, them ${theirs}`,
      actions: [
        {key: 'keep', label: t`Keep playing`, tone: 'strong'},
        {key: 'new', label: t`New match`},
      ],
    })
    isAsking.current = false
    if (answer === 'keep') resume()
    return answer === 'new'
  }
  return {
    saved,
    resume,

    async play() {
      if (!(await mayReplace())) return
      const [first, second, third] = housePlayers()
      start([second, first, third], getSettings())
    },

    /** Takes the free chair at a table of the house. */
    async sit({host, seated, mode, target}: HouseTable) {
      if (!(await mayReplace())) return
      const [partner, first, second] = housePlayers([host, ...seated])
      start([first, partner, second], {...getSettings(), mode, target})
    },

    again: ({names, settings}: HouseMatch) => start(names.slice(1), settings),
  }
}
