/*
 * Lets people see and change the payout method that is saved for them. useMethodForm supplies the
 * query, the form values and the save step; MethodFields draws them, and this component turns the
 * outcome of saving into a message.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Alert} from '@/components/Alert/Alert'
import {Button, ButtonText} from '@/components/Button/Button'
import {LoadError} from '@/components/List/LoadError'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import {useTellDone} from '@/state/shell/tell-done'
import {useTellFailure} from '@/state/shell/tell-failure'
import {MethodFields} from './MethodFields'
import {useMethodForm} from './useMethodForm'
import {useMissingWords} from './words'

/** Where the money for diamonds goes. */
export function SettingsTab() {
  const {t} = useLingui()
  const {query, form, change, save} = useMethodForm()
  const {isBusy, once} = useOnce()
  const missingWords = useMissingWords()
  const tellDone = useTellDone()
  const {fail} = useTellFailure(words => Alert.alert(t`That did not work`, words))

  // The form waits for the first answer, so the saved method can't overwrite something typed
  // before it arrived. An answer without settings counts as loaded and gives the empty form.
  if (query.data === undefined) {
    return query.isError && !query.isFetching ? (
      <LoadError
        variant="row"
        sentence={t`Your payout method could not be loaded`}
        onRetry={() => void query.refetch()}
      />
    ) : (
      <Loading rows={2} />
    )
  }
  const keep = async () => {
    try {
      // save has three outcomes: it returns a word such as 'email' or 'bank' when something is
      // missing and sends nothing, returns undefined once saved, or throws when the saving fails.
      // The await is needed for the catch below to see that failure.
      const missing = await save()
      if (missing) Alert.alert(t`That did not work`, missingWords(missing))
      else tellDone(t`Saved`, t`Your money will go there from now on.`)
    } catch (error) {
      fail(error, t`Your payout method could not be saved. Please try again.`)
    }
  }
  return (
    <View style={a.gap_lg}>
      <MethodFields form={form} onChange={change} />
      <Button
        label={t`Save`}
        testID="payoutSaveMethod"
        color="primary"
        size="large"
        disabled={isBusy}
        onPress={() => once(keep)}
      >
        <ButtonText>{isBusy ? t`Saving…` : t`Save`}</ButtonText>
      </Button>
    </View>
  )
}
