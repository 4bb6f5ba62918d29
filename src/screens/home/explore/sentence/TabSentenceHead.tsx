import {useLingui} from '@lingui/react/macro'
import {type ComponentProps, useEffect} from 'react'
import {View} from 'react-native'
import {useIsOnItsWay} from '@/base/useOnce'
import {ActionSentence} from '@/components/actions/sentence/ActionSentence'
import {Button, ButtonText} from '@/components/Button/Button'
import {Still} from '@/components/forms/Still'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import type {SentenceAction} from '@/lib/actions/action'
import {useTabPick} from '@/state/actions/sentence/pick'
import {useSaidPlaces} from '@/state/actions/sentence/said'
import {setTabTyped, useTypedSearch} from '@/state/actions/sentence/typed'
import {endAction} from '@/state/home/explore/action'
import {type ExploreTab, tabActionKey} from '@/state/home/explore/tabs'
import {useReturnIsTheTabs} from './useReturnIsTheTabs'
import {useTabSentence} from './useTabSentence'

type SentenceProps = ComponentProps<typeof ActionSentence>

/** What a tab shows, said as a sentence. */
export function TabSentenceHead({tab}: {tab: ExploreTab}) {
  const {t} = useLingui()
  const {selfStart} = useReading()
  const verb = tabActionKey(tab)
  const seed = verb === 'topic' ? {what: {value: tab, weak: false}} : undefined
  const action = useTabSentence(tab, seed)
  const pick = useTabPick(verb)
  const isOrdering = useIsOnItsWay('meal')
  useReturnIsTheTabs(tab)
  // A stay's tab looks its town up by itself.
  useSaidPlaces(verb === 'eat' ? action : undefined)
  useTypedTo(action)
  if (!action) return null
  return (
    <View style={a.gap_md}>
      <Still isOn={verb === 'eat' && isOrdering}>
        <ActionSentence compact action={action} pick={pick} />
      </Still>
      {action.done && (
        <Button
          label={t`Another`}
          color="secondary"
          size="small"
          style={[selfStart, a.mx_xl]}
          onPress={endAction}
        >
          <ButtonText>{t`Another`}</ButtonText>
        </Button>
      )}
    </View>
  )
}

/** For pages that show a tab's sentence a second time. */
export const TabSentenceCopy = (props: Pick<SentenceProps, 'action' | 'pick'>) => (
  <View aria-hidden style={a.pointer_events_none}>
    <ActionSentence compact {...props} />
  </View>
)

/** Tells the grid what is typed. What is typed for a place is not looked for in it. */
export function useTypedTo(action?: SentenceAction): string {
  const search = useTypedSearch()
  const typed = action?.editing === 'where' ? '' : search
  useEffect(() => {
    setTabTyped(typed)
    return () => setTabTyped('')
  }, [typed])
  return typed
}
