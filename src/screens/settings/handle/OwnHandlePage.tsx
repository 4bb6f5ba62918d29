/*
 * Makes a domain the account's username in two presses of one button: the first checks that the
 * domain names this account, the second makes the change. What the button does hangs on
 * check.isSuccess, and an edit of the field resets both mutations. Until the check succeeds, the
 * page shows what to publish, as a DNS record or as a file. Failures are read from the mutations'
 * error fields, and a domain that names another account is told apart from one that names none.
 */
import {useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {useState} from 'react'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {CopyButton} from '@/components/controls/CopyButton'
import {SendButton} from '@/components/forms/buttons'
import {FormField} from '@/components/forms/FormField'
import * as SegmentedControl from '@/components/forms/SegmentedControl'
import {Globe_Stroke2_Corner0_Rounded as Globe} from '@/components/icons/Globe'
import {Admonition} from '@/components/notes/Admonition'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {domainOf} from '@/lib/account/domain'
import {kindOf} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {displayHandle} from '@/lib/strings/handles'
import {forceLTR} from '@/lib/strings/text'
import {RequirementText} from '@/screens/account/Signup/handle/requirements'
import {
  DidMismatchError,
  useCheckDomain,
  useFetchHandle,
  useUpdateHandle,
} from '@/state/people/queries/handle'
import {useSession} from '@/state/session'
import {useTellFailure} from '@/state/shell/tell-failure'
import {ChangeHandleError, SuccessMessage, useRefusal} from './messages'

/** A domain that the user owns, and proves to own by what it publishes. */
export function OwnHandlePage({onChanged}: {onChanged: () => void}) {
  const {t} = useLingui()
  const [typed, setTyped] = useState('')
  // Keeps a half-typed domain from being marked at once. After the first try it stays true, so the
  // mark then follows the typing.
  const [wasTried, setWasTried] = useState(false)
  const check = useCheckDomain()
  const change = useUpdateHandle()
  const refusalOf = useRefusal()
  const {fail} = useTellFailure()
  const {isBusy, once} = useOnce()
  const domain = domainOf(typed)
  const shown = forceLTR(domain ?? '')
  const isInvalid = wasTried && !domain

  const submit = () => {
    setWasTried(true)
    if (!domain) return
    // With name.com, the first press runs check; after its success the button reads “Go by
    // name.com” and the next press runs change. The empty catch only keeps the rejection from
    // going unhandled, since check.error shows it on the page.
    once(() =>
      check.isSuccess
        ? change.mutateAsync(domain).then(onChanged, error => fail(error, refusalOf(error)))
        : check.mutateAsync(domain).catch(() => {}),
    )
  }
  return (
    <>
      <FormField
        testID="ownDomainField"
        icon={Globe}
        label={t`Your domain`}
        placeholder="name.com"
        isLatin
        isInvalid={isInvalid}
        value={typed}
        onChangeText={text => {
          setTyped(text)
          // A check holds for the domain it was made with. Without this reset, a domain typed
          // after a success could be sent to change unchecked.
          check.reset()
          change.reset()
        }}
        keyboardType="url"
        returnKeyType="go"
        submitBehavior="submit"
        onSubmitEditing={submit}
      />
      {isInvalid && (
        <RequirementText>{t`That is not a domain. It looks like name.com.`}</RequirementText>
      )}
      {check.isSuccess ? (
        <SuccessMessage text={t`${shown} is yours.`} />
      ) : (
        <WhatToPublish domain={domain} />
      )}
      {check.error && <CheckError error={check.error} />}
      {change.error && <ChangeHandleError error={change.error} />}
      <SendButton
        testID="checkDomain"
        label={check.isSuccess ? t`Go by ${shown}` : t`Check`}
        isBusy={isBusy}
        onPress={submit}
      />
    </>
  )
}

/**
 * While the field holds no domain, the default gives the file's address an example to show.
 */
function WhatToPublish({domain = 'name.com'}: {domain?: string}) {
  const {t} = useLingui()
  // Both ways publish the same did: behind “did=” in the DNS record, and bare in the file.
  const did = useSession().currentAccount?.did ?? ''
  const [way, setWay] = useState<'dns' | 'file'>('dns')
  return (
    <View style={a.gap_md}>
      <SegmentedControl.Root
        label={t`How the domain names you`}
        size="small"
        value={way}
        onChange={setWay}
      >
        <SegmentedControl.Item value="dns" label={t`DNS record`}>
          <SegmentedControl.ItemText>{t`DNS record`}</SegmentedControl.ItemText>
        </SegmentedControl.Item>
        <SegmentedControl.Item value="file" label={t`File`}>
          <SegmentedControl.ItemText>{t`File`}</SegmentedControl.ItemText>
        </SegmentedControl.Item>
      </SegmentedControl.Root>
      {way === 'dns' ? (
        <>
          <Explain>{t`Add a TXT record to your domain, where you manage its DNS:`}</Explain>
          <Labelled label={t`Host`} value="_atproto" />
          <Labelled label={t`Value`} value={`did=${did}`} />
        </>
      ) : (
        <>
          <Explain>{t`Publish a text file at this address, with nothing in it but the text below:`}</Explain>
          <Labelled label={t`Address`} value={`https://${domain}/.well-known/atproto-did`} />
          <Labelled label={t`Text`} value={did} />
        </>
      )}
    </View>
  )
}

function Explain({children}: {children: string}) {
  const {atoms} = useTheme()
  return <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_high]}>{children}</Text>
}

/**
 * props holds just the label and the value, and CopyButton gets both.
 */
function Labelled(props: {label: string; value: string}) {
  const {atoms} = useTheme()
  return (
    <View style={a.gap_xs}>
      <Text style={[a.text_sm, a.font_medium, atoms.text_contrast_medium]}>{props.label}</Text>
      <CopyButton {...props} />
    </View>
  )
}

function CheckError({error}: {error: Error}) {
  const {t} = useLingui()
  // Comes first, since this error carries the did of the other account, which Mismatch needs to
  // look up its name.
  if (error instanceof DidMismatchError) return <Mismatch did={error.did} />
  return (
    <Admonition type="error">
      {kindOf(error) === 'refused'
        ? t`This domain does not name an account yet. It can take a few hours before a change is seen everywhere.`
        : cleanError(error)}
    </Admonition>
  )
}

/** Tells whose the domain is, as soon as that is known. */
function Mismatch({did}: {did: string}) {
  const {t} = useLingui()
  const fetchHandle = useFetchHandle()
  // The did is part of the key, so each account found has its own cache entry.
  const {data} = useQuery({queryKey: ['handle', did], queryFn: () => fetchHandle(did)})
  // While the handle is loading, or if it can't be fetched, this is empty and the message does
  // without a name.
  const other = data && displayHandle(data)
  return (
    <Admonition type="error">
      {other
        ? t`This domain names another account: ${other}.`
        : t`This domain names another account.`}
    </Admonition>
  )
}
