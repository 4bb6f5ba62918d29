import {useLingui} from '@lingui/react/macro'
import {memo, type Ref} from 'react'
import {type HostInstance, View} from 'react-native'
import {QUIET, type Store} from '@/base/store'
import {StartStoreRow} from '@/components/assistant/cards/buyer/rows'
import {renderVornCards} from '@/components/assistant/cards/render'
import type {ConfirmCard} from '@/components/assistant/cards/seller/VornCard'
import {VornMarkdown} from '@/components/assistant/markdown/VornMarkdown'
import {OwnBusinessCard} from '@/components/assistant/thread/BusinessCard'
import {ListingDraftCard} from '@/components/assistant/thread/ListingDraftCard'
import {SetupChoices, SetupFailed, SetupSteps} from '@/components/assistant/thread/setup'
import {Button, ButtonText} from '@/components/Button/Button'
import {useRow} from '@/components/kit/row'
import {atoms as a} from '@/components/theme'
import type {SetupStep} from '@/lib/assistant/api/setup'
import type {AskEntry} from '@/state/assistant/talk/entry'
import {saveListingDraft} from '@/state/assistant/talk/listing'
import {UserWords} from './UserWords'

export interface EntryActions {
  /** The ways onward from a question without an answer. */
  again?: () => void
  search?: () => void
  startOver?: () => void
  /** How a set-up is answered. */
  choose?: (choice: string) => void
  photos?: (source: 'camera' | 'gallery') => void
  openListing: (productId: string) => void
  confirm: ConfirmCard
}

interface Props {
  entry: AskEntry
  /** While the answer comes in: its words so far. */
  live?: Store<string>
  /** Only the last turn still asks for something. */
  isLast: boolean
  isInSetup: boolean
  actions: EntryActions
  /** Gets the view of the user's words. */
  wordsRef?: Ref<HostInstance>
}

const isOpening = ({tool, status}: SetupStep) => tool === 'go_live' && status === 'done'

/** One turn. An answer stays in the view into which it was written. */
export const EntryRow = memo(function EntryRow(props: Props) {
  const {entry, live, isLast, isInSetup, actions, wordsRef} = props
  const words = (live ?? QUIET).useValue()
  const {role, images, cards, start, doors, setup, listing} = entry
  const text = live ? words : entry.text
  if (role === 'user') {
    return (
      <View style={[a.px_lg, a.pt_xl]}>
        <View ref={wordsRef} collapsable={false}>
          <UserWords text={text} images={images} />
        </View>
      </View>
    )
  }
  const choices = isLast ? (setup?.ask?.choices ?? []) : []
  return (
    <View style={[a.px_lg, a.pt_lg, a.gap_md]}>
      {!!setup?.steps.length && <SetupSteps steps={setup.steps} />}
      {!!text && <VornMarkdown text={text} />}
      {setup?.steps.some(isOpening) && <OwnBusinessCard before={setup.before} />}
      {!!cards?.length && <View>{renderVornCards(cards, actions.confirm)}</View>}
      {listing && (
        <ListingDraftCard draft={listing} onKeep={saveListingDraft} onOpen={actions.openListing} />
      )}
      {start !== undefined && <StartStoreRow seed={start} />}
      {setup?.failed && <SetupFailed kind={setup.failed} />}
      {isInSetup && isLast && !live && !doors && setup && actions.choose && (
        <SetupChoices
          choices={choices}
          onChoose={actions.choose}
          onPhotos={() => actions.photos?.('gallery')}
          onCamera={() => actions.photos?.('camera')}
        />
      )}
      {doors && isLast && <Doors isInSetup={isInSetup} canRetry={doors === 'again'} {...actions} />}
    </View>
  )
})

interface DoorsProps extends Pick<EntryActions, 'again' | 'search' | 'startOver'> {
  canRetry: boolean
  isInSetup: boolean
}

function Doors({canRetry, isInSetup, again, search, startOver}: DoorsProps) {
  const {t} = useLingui()
  const ways = [
    {label: t`Try again`, go: canRetry ? again : undefined},
    {label: t`Search for it`, go: isInSetup ? undefined : search},
    {label: t`New conversation`, go: startOver},
  ].filter(({go}) => go)
  return (
    <View style={[useRow(), a.flex_wrap, a.gap_sm]}>
      {ways.map(({label, go}) => (
        <Button key={label} label={label} color="secondary" size="small" onPress={go}>
          <ButtonText>{label}</ButtonText>
        </Button>
      ))}
    </View>
  )
}
