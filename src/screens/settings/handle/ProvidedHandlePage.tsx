import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {ErrorScreen} from '@/components/ErrorBoundary/ErrorScreen'
import {SendButton} from '@/components/forms/buttons'
import {HandleField} from '@/components/forms/HandleField'
import {Loader} from '@/components/Loader/Loader'
import {SettingsChoice} from '@/components/settings/settings-kit'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {createFullHandle, toLatinName, validateServiceHandle} from '@/lib/strings/handles'
import {forceLTR} from '@/lib/strings/text'
import {
  Requirement,
  RequirementText,
  useMissing,
} from '@/screens/account/Signup/handle/requirements'
import {useServiceQuery} from '@/state/account/service-query'
import {useUpdateHandle} from '@/state/people/queries/handle'
import {useSession} from '@/state/session'
import {useTellFailure} from '@/state/shell/tell-failure'
import {ChangeHandleError, OwnDomainOffer, useRefusal} from './messages'

interface Props {
  onChanged: () => void
  goToOwnHandle: () => void
}

/** A name under a domain of the account's own service. */
export function ProvidedHandlePage(props: Props) {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  const {data, error, refetch} = useServiceQuery(currentAccount?.service ?? '')
  const domains = data?.availableUserDomains
  if (domains?.length) return <ProvidedHandleForm {...props} domains={domains} />
  if (!error && !domains) {
    return (
      <View style={[a.align_center, a.py_5xl]}>
        <Loader size="xl" />
      </View>
    )
  }
  return (
    <View style={{minHeight: 360}}>
      <ErrorScreen
        title={t`This could not be loaded`}
        message={t`We could not find out which names your service gives out.`}
        details={cleanError(error)}
        onPressTryAgain={() => void refetch()}
      />
    </View>
  )
}

function ProvidedHandleForm({domains, onChanged, goToOwnHandle}: Props & {domains: string[]}) {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  const present = domains.find(one => currentAccount?.handle.endsWith(one))
  const [domain, setDomain] = useState(present ?? domains[0])
  const [name, setName] = useState('')
  const [wasTried, setWasTried] = useState(false)
  const checks = validateServiceHandle(name, domain)
  const missing = useMissing(checks)
  const {isBusy, once} = useOnce()
  const {mutateAsync, error, reset} = useUpdateHandle()
  const refusalOf = useRefusal()
  const {fail} = useTellFailure()

  const submit = () => {
    setWasTried(true)
    if (!checks.overall) return
    const handle = createFullHandle(name, domain)
    once(() => mutateAsync(handle).then(onChanged, error => fail(error, refusalOf(error))))
  }
  return (
    <>
      <HandleField
        testID="newHandleField"
        label={t`New username`}
        ending={domain}
        value={name}
        onChangeText={text => {
          setName(toLatinName(text))
          reset()
        }}
        onSubmitEditing={submit}
      />
      {(wasTried || name !== '') &&
        missing.map(line => (
          <Requirement key={line}>
            <RequirementText>{line}</RequirementText>
          </Requirement>
        ))}
      {domains.length > 1 && (
        <SettingsChoice
          label={t`Ending`}
          value={domain}
          onChange={setDomain}
          options={domains.map(value => ({value, label: forceLTR(value)}))}
        />
      )}
      {error && <ChangeHandleError error={error} />}
      <SendButton
        testID="changeHandle"
        label={t`Change the username`}
        isBusy={isBusy}
        onPress={submit}
      />
      <OwnDomainOffer goToOwnHandle={goToOwnHandle} />
    </>
  )
}
