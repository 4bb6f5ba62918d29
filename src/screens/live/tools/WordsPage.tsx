import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {
  SheetField,
  SheetGroup,
  SheetHead,
  SheetNoteText,
  SheetRow,
  SheetScroll,
} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {LONGEST_BLOCKED_WORD} from '@/lib/live/limits'
import {
  useAddBlockedKeywordMutation,
  useBlockedKeywordsQuery,
  useRemoveBlockedKeywordMutation,
} from '@/state/live/queries/chat'
import {Muted} from './Muted'

/** Words that nobody may write in this chat, and who may not write at all. */
export function WordsPage({streamId}: {streamId: string}) {
  const {t} = useLingui()
  const [typed, setTyped] = useState('')
  const {data: words, error} = useBlockedKeywordsQuery(streamId)
  const {mutateAsync: add} = useAddBlockedKeywordMutation()
  const {mutateAsync: remove} = useRemoveBlockedKeywordMutation()

  const submit = () => {
    const keyword = typed.trim()
    if (!keyword) return
    setTyped('')
    add({streamId, keyword}).catch(failed =>
      Toast.showError(failed, t`The word could not be added.`),
    )
  }
  const drop = (keyword: string) =>
    void remove({streamId, keyword}).catch(failed =>
      Toast.showError(failed, t`The word could not be removed.`),
    )
  return (
    <SheetScroll>
      <SheetHead title={t`Blocked words`} />
      <SheetField
        testID="wordsField"
        label={t`Add a word`}
        note={t`Messages with it are blocked. Yours are not.`}
        autoCapitalize="none"
        returnKeyType="done"
        maxLength={LONGEST_BLOCKED_WORD}
        value={typed}
        onChangeText={setTyped}
        onSubmitEditing={submit}
      />
      {words?.length ? (
        <SheetGroup>
          {words.map(word => (
            <SheetRow
              key={word}
              label={word}
              value={t`Remove`}
              chevron={false}
              onPress={() => drop(word)}
            />
          ))}
        </SheetGroup>
      ) : (
        <SheetNoteText>
          {words ? t`No blocked words yet.` : error ? t`The words could not be loaded.` : ''}
        </SheetNoteText>
      )}
      <Muted streamId={streamId} />
    </SheetScroll>
  )
}
