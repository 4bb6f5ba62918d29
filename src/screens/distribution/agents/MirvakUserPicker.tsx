/*
 * Lets the caller's form pick one user by searching for a name or username. Without a picked user
 * it shows the search, otherwise a card with that user and a button to choose again. The pick is
 * held by the caller, while the typed text stays here. The typing is trimmed and delayed before it
 * reaches the query, and results appear only once the delayed text has caught up.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {LoadError} from '@/components/List/LoadError'
import {Person} from '@/components/people/Person'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useDebouncedValue} from '@/lib/async/slow-values'
import type {MirvakUserFound} from '@/lib/distribution/api/client'
import {displayHandle} from '@/lib/strings/handles'
import {countsAsSearch} from '@/lib/strings/limits'
import {Card} from '@/screens/distribution/kit/Card'
import {useDir} from '@/screens/distribution/kit/dir'
import {useMirvakUserSearch} from '@/state/distribution/queries/queries'

/** A request goes out once the typing rests. */
const RESTS_MS = 250

interface Props {
  /**
   * Undefined brings the search back, which is what "Somebody else" asks for through onPick.
   */
  picked?: MirvakUserFound
  onPick: (user: MirvakUserFound | undefined) => void
  disabled?: boolean
}

/**
 * An empty display name falls back to the handle too. AgentForm uses this as placeholder of the
 * name field, and newAgentOf falls back in the same way, so the placeholder shows the name that is
 * sent if nothing is typed.
 */
export const nameOf = ({displayName, handle}: MirvakUserFound) => displayName || handle

/** Finds somebody who has the app. */
export function MirvakUserPicker({picked, onPick, disabled}: Props) {
  const {t} = useLingui()
  const {row} = useDir()
  // Kept here and not in Search, which is unmounted as soon as somebody is picked. Choosing
  // somebody else therefore returns to the same text.
  const [typed, setTyped] = useState('')
  if (!picked) return <Search typed={typed} onType={setTyped} onPick={onPick} />
  return (
    <Card style={[row, a.align_center, a.gap_md, a.p_md]}>
      <View testID="pickedUser" style={[row, a.flex_1]}>
        <Person
          size="lg"
          avatar={picked.avatar}
          displayName={nameOf(picked)}
          subtitle={displayHandle(picked.handle)}
        />
      </View>
      <Button
        label={t`Somebody else`}
        color="secondary"
        size="small"
        disabled={disabled}
        onPress={() => onPick(undefined)}
      >
        <ButtonText>{t`Somebody else`}</ButtonText>
      </Button>
    </Card>
  )
}

interface SearchProps {
  typed: string
  onType: (text: string) => void
  onPick: (user: MirvakUserFound) => void
}

function Search({typed, onType, onPick}: SearchProps) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const query = typed.trim()
  const asked = useDebouncedValue(query, RESTS_MS)
  const {data, isError, refetch} = useMirvakUserSearch(asked)
  // Looks at the current text, not the delayed one, so clearing the field hides the results at
  // once.
  const isSearch = countsAsSearch(query)
  // Without this, answers for the earlier text would stand under the new one. After "sal", typing
  // "salm" shows the placeholder until the delay has passed. An added space changes nothing,
  // because the text is trimmed first.
  const isSettled = asked === query
  // Data goes before the error, so a failed repeat keeps the earlier results. That nobody was
  // found is said only for a settled search that came back empty.
  return (
    <View style={a.gap_sm}>
      <SearchInput
        testID="userSearch"
        label={t`Search people`}
        placeholder={t`Name or username`}
        value={typed}
        onChangeText={onType}
      />
      {!isSearch ? null : isSettled && data ? (
        data.map(user => (
          <View key={user.did} style={a.py_xs}>
            <Person
              size="lg"
              avatar={user.avatar}
              displayName={nameOf(user)}
              subtitle={displayHandle(user.handle)}
              accessibilityHint={t`Chooses them`}
              onPress={() => onPick(user)}
            />
          </View>
        ))
      ) : isSettled && isError ? (
        <LoadError
          variant="row"
          sentence={t`The search did not work.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <Loading rows={2} leading="face" subtitle />
      )}
      {isSearch && isSettled && data?.length === 0 && (
        <Text style={[a.text_sm, a.py_sm, text_contrast_medium]}>
          {t`Nobody found for “${query}”`}
        </Text>
      )}
    </View>
  )
}
