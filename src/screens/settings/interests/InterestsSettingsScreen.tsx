import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import {View} from 'react-native'
import {Error as LoadError} from '@/components/List/Error'
import {Loader} from '@/components/Loader/Loader'
import {Admonition} from '@/components/notes/Admonition'
import {MirvakSettingsScreen, SettingsNoteText} from '@/components/settings/settings-kit'
import {Divider} from '@/components/settings/settings-kit/list'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {InterestChips} from '@/screens/account/Onboarding/InterestChips'
import {createInterestsSaver} from '@/state/account/interests'
import type {UsePreferencesQueryResponse} from '@/state/queries/preferences/defaults'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useAgent} from '@/state/session'

/** The topics that shape what is suggested. They are saved by themselves. */
export function InterestsSettingsScreen() {
  const {t} = useLingui()
  const [isSaving, setIsSaving] = useState(false)
  const {data: preferences, isError, refetch} = usePreferencesQuery()
  return (
    <MirvakSettingsScreen
      title={t`Your interests`}
      testID="interestsSettings"
      trailing={isSaving && <Loader size="lg" />}
    >
      <SettingsNoteText>
        {t`They decide which people, feeds and packs you are shown first.`}
      </SettingsNoteText>
      <Divider style={a.my_0} />
      {preferences ? (
        <Inner preferences={preferences} setIsSaving={setIsSaving} />
      ) : isError ? (
        <LoadError onRetry={() => void refetch()} />
      ) : (
        <View style={[a.align_center, a.p_lg]}>
          <Loader size="xl" />
        </View>
      )}
    </MirvakSettingsScreen>
  )
}

interface InnerProps {
  preferences: UsePreferencesQueryResponse
  setIsSaving: (isSaving: boolean) => void
}

function Inner({preferences, setIsSaving}: InnerProps) {
  const {t} = useLingui()
  const agent = useAgent()
  const queryClient = useQueryClient()
  const [chosen, setChosen] = useState(preferences.interests.tags ?? [])
  const [saver] = useState(() =>
    createInterestsSaver({
      agent,
      queryClient,
      onSaving: setIsSaving,
      onEnd: error =>
        error
          ? Toast.showError(error, t`Your interests could not be saved`)
          : Toast.show(t`Your interests are saved`, {type: 'success'}),
    }),
  )
  useEffect(() => saver.flush, [saver])

  return (
    <View style={a.gap_lg}>
      {!chosen.length && (
        <Admonition type="tip">{t`Choose a few, and you will find more that you like.`}</Admonition>
      )}
      <InterestChips
        chosen={chosen}
        onChange={tags => {
          setChosen(tags)
          saver.choose(tags)
        }}
      />
    </View>
  )
}
