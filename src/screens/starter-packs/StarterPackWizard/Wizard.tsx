/*
 * Runs the making or changing of a starter pack as a series of steps. With an rkey in the route,
 * the pack and all members of its list are read first and turned into the starting content;
 * without one the wizard starts straight away. State and dispatch are created in the inner
 * component and handed to the step on show and to the footer, so choices outlive a change of step.
 * After a successful finish, both the new and the edited pack go out through leave.
 */
import {useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {useState} from 'react'
import {DISCOVER_FEED_URI} from '@/atproto/built-in-feeds'
import type {StarterPack} from '@/atproto/lexicon/graph'
import * as Layout from '@/components/Layout'
import {ListMaybePlaceholder} from '@/components/List/ListMaybePlaceholder'
import {cleanError} from '@/lib/errors/texts'
import {getName} from '@/lib/starter-packs/contents'
import {getMirvakFeedStub, viewOfMirvakFeed} from '@/state/feeds/queries/source/source'
import {forgetForm} from '@/state/kept-forms'
import {getAllListMembers, RQKEY as membersKey} from '@/state/lists/queries/list-members/query'
import {useModerationOpts} from '@/state/moderation/options'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useAgent, useSession} from '@/state/session'
import {useMinimalShell} from '@/state/shell/minimal-mode'
import {giveWay, useGoBack} from '@/state/shell/navigation/go-back'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {useStarterPackQuery} from '@/state/starter-packs/queries/query'
import {Footer} from './Footer'
import {StepDetails} from './StepDetails'
import {StepFeeds} from './StepFeeds'
import {StepProfiles} from './StepProfiles'
import {STEPS, useWizardState, type WizardContent} from './state'
import {type Current, useFinish} from './useFinish'
import {useLeave} from './useLeave'

type Props = ScreenProps<'StarterPackWizard'>

/** Makes a starter pack, or changes one of one's own. */
export function Wizard(props: Props) {
  useMinimalShell()
  const rkey = props.route.params?.rkey
  return (
    <Layout.Screen testID="starterPackWizard">
      {rkey ? <EditWizard {...props} rkey={rkey} /> : <WizardInner {...props} />}
    </Layout.Screen>
  )
}

/** Nothing can be changed before it is known what there is. */
function EditWizard({rkey, ...props}: Props & {rkey: string}) {
  const {t} = useLingui()
  const agent = useAgent()
  const {did} = agent
  const pack = useStarterPackQuery({did, rkey})
  const list = pack.data?.list?.uri
  // The added 'all' caches this full read apart from the list's other member queries, though
  // refreshing by the shorter key still reaches it. With a gcTime of 0 it is dropped once unused,
  // so the next edit reads the members anew.
  const members = useQuery({
    queryKey: [...membersKey(list ?? ''), 'all'],
    queryFn: () => getAllListMembers(agent, list ?? ''),
    enabled: list !== undefined,
    gcTime: 0,
  })
  // Filled once and then left alone, so a later refetch cannot overwrite what is being edited.
  const [content, setContent] = useState<WizardContent>()
  // A cached pack may be out of date, so a fetch under way is waited for before the content is
  // taken from it.
  const isRead = pack.data && members.data && !pack.isFetching
  // Setting a component's own state while rendering is allowed in React, and the check for missing
  // content keeps it from looping. The account's own profile and the Discover feed are left out,
  // because the wizard adds both by itself as target and fixed: members me, Ann and Bob give the
  // profiles Ann and Bob.
  if (!content && isRead) {
    const {name, description} = pack.data.record as StarterPack
    const people = members.data.map(({subject}) => subject)
    setContent({
      name,
      description,
      profiles: people.filter(person => person.did !== did),
      feeds: (pack.data.feeds ?? []).filter(({uri}) => uri !== DISCOVER_FEED_URI),
    })
  }
  // Unlike the content, these values follow the queries, so after a refresh the inner wizard sees
  // the list as it now is.
  if (content && pack.data && members.data) {
    const current = {
      currentStarterPack: pack.data,
      currentListItems: members.data,
      refresh: members.refetch,
    }
    return <WizardInner {...props} content={content} current={current} />
  }
  const error = pack.error ?? members.error
  // Without a list the members query stays disabled and would never end the loading. This case
  // therefore gets its own message, and no retry.
  const isLost = pack.data && !list
  return (
    <>
      <Layout.ViewHeader title={t`Edit starter pack`} />
      <ListMaybePlaceholder
        isLoading={!error && !isLost}
        isError
        errorMessage={error ? cleanError(error) : t`This starter pack has lost its people`}
        onRetry={error ? () => void (pack.error ? pack : members).refetch() : undefined}
      />
    </>
  )
}

interface InnerProps extends Props {
  content?: WizardContent
  current?: Current
}

function WizardInner({route, navigation, content, current}: InnerProps) {
  const {t} = useLingui()
  const {fromDialog = false, targetDid, onSuccess} = route.params ?? {}
  const goBack = useGoBack()
  const {currentAccount} = useSession()
  const moderationOpts = useModerationOpts()
  // Names the kept form, and discarding uses the same text. The rkey or the target keeps drafts
  // for different packs apart.
  const about = `starter pack ${route.params?.rkey ?? targetDid ?? ''}`
  const [state, dispatch] = useWizardState(about, content, targetDid)
  // Without a targetDid the target is the signed-in account itself.
  const {data: target} = useProfileQuery({did: targetDid ?? currentAccount?.did})
  const {data: maker} = useProfileQuery({did: currentAccount?.did})
  // Until the maker's profile is there, the default name is made from the handle in the session.
  const name = getName(maker ?? {handle: currentAccount?.handle ?? ''})
  const defaultName = t`${name}’s starter pack`
  const leave = useLeave({state, dispatch, content, discard: () => forgetForm(about)})
  const {error, finish} = useFinish({
    state,
    dispatch,
    current,
    defaultName,
    onCreated: pack =>
      leave(() => {
        // Outside a dialog the wizard gives way to the screen of the new pack. From a dialog it
        // goes back first and then calls onSuccess.
        if (!fromDialog) return giveWay(navigation, 'StarterPack', {...pack, new: true})
        goBack()
        onSuccess?.()
      }),
    onEdited: () => leave(goBack),
  })
  const fixed = getMirvakFeedStub(DISCOVER_FEED_URI)
  // indexOf counts from 0 and the subtitle from 1, so the step at index 1 reads as step 2.
  const step = STEPS.indexOf(state.currentStep) + 1
  const steps = STEPS.length
  const header = (
    <Layout.ViewHeader
      title={current ? t`Edit starter pack` : t`New starter pack`}
      subtitle={t`Step ${step} of ${steps}`}
    />
  )
  // The steps and the footer need both values, so only the header is shown until they are there.
  // The hooks above have to stay ahead of this return.
  if (!moderationOpts || !fixed) {
    return (
      <>
        {header}
        <ListMaybePlaceholder isLoading />
      </>
    )
  }
  // One object serves each step and the footer, so they all work on the same state and show the
  // same target and fixed feed.
  const wizard = {state, dispatch, moderationOpts, target, fixed: viewOfMirvakFeed(fixed)}
  return (
    <>
      {header}
      {state.currentStep === 'Details' && <StepDetails {...wizard} defaultName={defaultName} />}
      {state.currentStep === 'Profiles' && <StepProfiles {...wizard} />}
      {state.currentStep === 'Feeds' && <StepFeeds {...wizard} />}
      <Footer {...wizard} error={error} onFinish={finish} />
    </>
  )
}
