/*
 * Draws one web address of a shop as a card that folds, with what its owner can do about it. The
 * card holds no state: whether it is open, being checked or being removed comes in through props,
 * and taps go back out through callbacks. The status of the domain decides the rest: the label and
 * its tone, whether the DNS records are shown, which message stands below them, and whether there
 * is a button to check. The props for checking and removing pass untouched through Unfolded to
 * Actions.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {ChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ChevronBottom'
import {ChevronTop_Stroke2_Corner0_Rounded as Up} from '@/components/icons/ChevronTop'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Row} from '@/components/studio-kit/Row'
import {Status} from '@/components/studio-kit/Status'
import {Surface} from '@/components/studio-kit/Surface'
import type {Tone} from '@/components/studio-kit/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {writtenHost} from '@/lib/links/written-host'
import type {CustomDomain} from '@/lib/web-store/api/domains'
import {SHOP_PAGES_HOST} from '@/lib/web-store/page-address'
import {DOMAIN_STATUSES, statusIn} from '@/screens/studio/StudioWorkspace/focused/kinds/labels'
import {DnsRecord, InfoBox} from './pieces'

/**
 * A status that is missing here, such as dns_verified or ssl_provisioning, gets the tone 'accent'
 * in the card. The keys are plain strings, so the type checker does not notice a misspelt one.
 */
const TONES: Record<string, Tone> = {pending: 'warning', active: 'positive', failed: 'negative'}

interface Props {
  domain: CustomDomain
  isOpen: boolean
  onToggle: () => void
  /** Of any name on the screen. */
  isChecking: boolean
  /**
   * Takes no id: the parent binds the domain before it passes this down, and does the same for
   * onToggle and onRemove.
   */
  onCheck: () => void
  isRemoving: boolean
  onRemove: () => void
}

/** One name and how far it is. It unfolds to what its owner has to do for it. */
export function DomainCard({domain, isOpen, onToggle, ...acts}: Props) {
  const {t, i18n} = useLingui()
  const named = useNamed()
  const {atoms} = useTheme()
  const {row, textStart, alignStart} = useReading()
  const {status} = domain
  // This form of the name is for reading and for screen readers. The test id and the DNS records
  // use domain.domain as it came.
  const name = writtenHost(domain.domain)
  const label = statusIn(DOMAIN_STATUSES, status, words => i18n._(words))
  const Chevron = isOpen ? Up : Down
  return (
    <Surface>
      <Pressable
        testID={`domain-${domain.domain}`}
        role="button"
        accessibilityLabel={named(name, label)}
        accessibilityHint={isOpen ? t`Shows less` : t`Shows what to do for it`}
        aria-expanded={isOpen}
        onPress={onToggle}
        style={({pressed}) => [
          row,
          a.align_center,
          a.gap_md,
          a.px_md,
          a.py_md,
          pressed && {opacity: 0.6},
        ]}
      >
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text
            numberOfLines={2}
            style={[a.text_md, a.font_semi_bold, atoms.text, textStart, {writingDirection: 'ltr'}]}
          >
            {name}
          </Text>
          <View style={alignStart}>
            <Status label={label} tone={TONES[status] ?? 'accent'} />
          </View>
        </View>
        <Chevron size="sm" fill={atoms.text_contrast_low.color} />
      </Pressable>
      {isOpen && <Unfolded domain={domain} {...acts} />}
    </Surface>
  )
}

/**
 * What lies inside is mounted only while the card is open, so it needs neither the flag nor the
 * toggle.
 */
type UnfoldedProps = Omit<Props, 'isOpen' | 'onToggle'>

function Unfolded({domain, ...acts}: UnfoldedProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {domain: name, status, verificationToken} = domain
  // One test governs both the records and the check button, but the records also need a
  // verificationToken. A pending domain without a token therefore shows the buttons alone, while
  // an active one shows its message and the button to remove it.
  const isToCheck = status === 'pending' || status === 'failed'
  return (
    <View>
      {isToCheck && !!verificationToken && (
        <>
          <Row>
            <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
              {t`Create these two records where you manage the name. Tap a line to copy it.`}
            </Text>
          </Row>
          <Row>
            <View style={a.gap_sm}>
              <DnsRecord type="CNAME" name={name} value={SHOP_PAGES_HOST} />
              <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
                {t`Not every provider allows this record for a bare name, such as example.com. A name with a word before it, such as shop.example.com, always works.`}
              </Text>
            </View>
          </Row>
          <Row>
            <DnsRecord type="TXT" name={`_mirvak-verify.${name}`} value={verificationToken} />
          </Row>
        </>
      )}
      <View style={[a.px_md, a.py_md, a.gap_md]}>
        <Standing {...domain} />
        <Actions {...acts} canCheck={isToCheck} />
      </View>
    </View>
  )
}

/**
 * Puts the status into words. A pending domain has no branch here, because the records above
 * already say what to do; it falls through to the end and gets no box, as does a status that is
 * not listed.
 */
function Standing({status, failureReason}: CustomDomain) {
  const {t} = useLingui()
  // A failed domain gets a box only when a reason came with it. Its records and buttons do not
  // depend on that.
  if (status === 'failed') return failureReason && <InfoBox role="danger" text={failureReason} />
  if (status === 'active') {
    return <InfoBox role="success" text={t`Your shop answers at this address.`} />
  }
  if (status === 'dns_verified') {
    return <InfoBox role="info" text={t`The records are in place. We do the rest.`} />
  }
  if (status === 'ssl_provisioning') {
    return <InfoBox role="info" text={t`The certificate for safe visits is being prepared.`} />
  }
}

interface ActionsProps extends Omit<UnfoldedProps, 'domain'> {
  canCheck: boolean
}

/**
 * Removing is offered in every status, checking only where canCheck holds. Each button has its own
 * busy flag, so a check that is under way does not lock the removal.
 */
function Actions({canCheck, isChecking, onCheck, isRemoving, onRemove}: ActionsProps) {
  const {t} = useLingui()
  const {row} = useReading()
  return (
    <View style={[row, a.gap_sm]}>
      {canCheck && (
        <Button
          testID="checkDomain"
          label={t`Check the records`}
          accessibilityHint={t`Checks whether the records are in place`}
          size="small"
          color="primary"
          disabled={isChecking}
          aria-busy={isChecking}
          onPress={onCheck}
          style={a.flex_1}
        >
          <ButtonText>{isChecking ? t`Checking…` : t`Check the records`}</ButtonText>
        </Button>
      )}
      <Button
        testID="removeDomain"
        label={t`Remove`}
        accessibilityHint={t`Removes the address from your shop`}
        size="small"
        color="negative_subtle"
        disabled={isRemoving}
        aria-busy={isRemoving}
        onPress={onRemove}
        style={a.flex_1}
      >
        <ButtonText>{t`Remove`}</ButtonText>
      </Button>
    </View>
  )
}
