import {Trans, useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {DateField} from '@/components/age/DateField'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {InlineLinkText} from '@/components/Link/Link'
import {Error as LoadError} from '@/components/List/Error'
import {Loader} from '@/components/Loader/Loader'
import {Admonition} from '@/components/notes/Admonition'
import {atoms as a} from '@/components/theme'
import {MIN_ACCESS_AGE, MIRVAK_MIN_AGE} from '@/lib/age/limits'
import {useCleanError} from '@/lib/errors/texts'
import {WEB_HOST} from '@/lib/links/hosts'
import {getDateAgo, isUnderAge} from '@/lib/strings/dates'
import {logger} from '@/logger'
import {useIsBirthdateUpdateAllowed} from '@/state/age/birth-date'
import {useGiveDateOfBirth} from '@/state/age/useGiveDateOfBirth'
import {useIsSeller} from '@/state/money/queries/seller'
import type {UsePreferencesQueryResponse} from '@/state/queries/preferences/defaults'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useSession} from '@/state/session'
import {useTellFailure} from '@/state/shell/tell-failure'
import {DialogPage} from '../email/DialogPage'

/** Changes the date of birth, which decides what the account may see and do. */
export function BirthDateSettingsDialog({control}: {control: Dialog.DialogControl}) {
  return (
    <Dialog.Outer
      control={control}
      nativeOptions={{preventExpansion: true}}
      testID="birthDateDialog"
    >
      <Dialog.Handle />
      <Content control={control} />
    </Dialog.Outer>
  )
}

function Content({control}: {control: Dialog.DialogControl}) {
  const {t} = useLingui()
  const {data: preferences, isError, refetch} = usePreferencesQuery()
  // What is saved here starts the wait, and must not take the editor away before it closes.
  const allowed = useIsBirthdateUpdateAllowed()
  const [isAllowed] = useState(allowed)
  if (!isAllowed) {
    return (
      <DialogPage
        title={t`Date of birth`}
        text={t`You gave it a short while ago. It can be changed again after two days.`}
      >
        <Button label={t`Done`} size="large" color="secondary" onPress={() => control.close()}>
          <ButtonText>{t`Done`}</ButtonText>
        </Button>
      </DialogPage>
    )
  }
  return (
    <DialogPage title={t`Date of birth`} text={t`Nobody else sees it.`}>
      {preferences ? (
        <BirthdayInner control={control} preferences={preferences} />
      ) : isError ? (
        <LoadError onRetry={() => void refetch()} />
      ) : (
        <View style={[a.align_center, a.py_3xl]}>
          <Loader size="xl" />
        </View>
      )}
    </DialogPage>
  )
}

/** Today so many years ago, as birth dates are stored. */
function yearsAgo(years: number): Date {
  const date = getDateAgo(years)
  return new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()))
}

interface Props {
  control: Dialog.DialogControl
  preferences: Pick<UsePreferencesQueryResponse, 'birthDate'>
}

export function BirthdayInner({control, preferences}: Props) {
  const {t} = useLingui()
  const cleanError = useCleanError()
  const [date, setDate] = useState<Date | undefined>(
    () => preferences.birthDate ?? yearsAgo(MIRVAK_MIN_AGE),
  )
  const did = useSession().currentAccount?.did ?? ''
  const {mutateAsync: save, isPending, error} = useGiveDateOfBirth()
  const hasChanged = date !== preferences.birthDate
  const isTooYoung = !!date && isUnderAge(date, MIN_ACCESS_AGE)
  const isMinor = !!date && !isTooYoung && isUnderAge(date, MIRVAK_MIN_AGE)
  const isSeller = useIsSeller()
  const {isHere, fail} = useTellFailure()
  const wordsFor = (error: unknown) => {
    const {clean, raw} = cleanError(error)
    return clean || raw || String(error)
  }

  const press = async () => {
    if (isPending || !date) return
    try {
      if (hasChanged) await save({did, birthDate: date})
      if (isHere()) control.close()
    } catch (failure) {
      logger.error('setBirthDate failed', {message: (failure as Error).message})
      fail(failure, wordsFor(failure))
    }
  }
  const label = hasChanged ? t`Save` : t`Done`
  return (
    <>
      <DateField
        testID="birthDateField"
        label={t`Birthday`}
        accessibilityHint={t`Enter your date of birth`}
        value={date}
        onChangeDate={typed => setDate(typed ? new Date(typed) : undefined)}
      />
      {isTooYoung && (
        <Admonition type="error">
          <Trans>
            You need to be 13 or older to use Mirvak. Read more in our{' '}
            <InlineLinkText
              disableMismatchWarning
              to={`https://${WEB_HOST}/terms`}
              label={t`Terms of service`}
            >
              terms of service
            </InlineLinkText>
            .
          </Trans>
        </Admonition>
      )}
      {hasChanged && isMinor && (
        <Admonition type="info">
          {t`Under 18, some things stay closed: adult content, selling and a few others.`}
        </Admonition>
      )}
      {isMinor && isSeller && (
        <Admonition type="warning">
          <Trans>
            What is on sale in{' '}
            <InlineLinkText to="/shop-home" label={t`Your shop`}>
              your shop
            </InlineLinkText>{' '}
            can still be bought until you take it off.
          </Trans>
        </Admonition>
      )}
      {error && <Admonition type="error">{wordsFor(error)}</Admonition>}
      <Button
        testID="saveBirthDate"
        label={label}
        size="large"
        color="primary"
        disabled={!date || isTooYoung}
        onPress={press}
      >
        <ButtonText>{label}</ButtonText>
        {isPending && <ButtonIcon icon={Loader} />}
      </Button>
    </>
  )
}
