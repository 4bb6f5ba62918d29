/*
 * Shows a single warning row that says how many payouts failed. With a dashboardUrl the row can be
 * pressed, has a chevron and opens that address; without one it is plain text with other advice.
 * Whether it shows at all is up to the caller, since a failureCount of 0 would still draw the row.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useOpenPrivately} from '@/components/open-link/useOpenPrivately'
import {Icon} from '@/components/studio-kit/Icon'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'

interface Props {
  /** Where the card processor tells what is wrong. */
  dashboardUrl?: string
  failureCount: number
}

/** Money that did not arrive comes before everything else. */
export function FailureRecoveryBanner({dashboardUrl, failureCount}: Props) {
  const {t} = useLingui()
  const openPrivately = useOpenPrivately()
  // The # becomes the count: 1 gives "1 payout failed" and 3 gives "3 payouts failed".
  const title = t`${plural(failureCount, {one: '# payout failed', other: '# payouts failed'})}`
  return (
    <Surface>
      <Row
        testID="payoutsFailureBanner"
        leading={<Icon icon={Warning} size="lg" tone="negative" />}
        title={title}
        titleLines={2}
        subtitle={
          dashboardUrl
            ? t`Your dashboard tells you what to put right.`
            : t`Check where your money goes, then ask for it again.`
        }
        subtitleLines={2}
        chevron={!!dashboardUrl}
        accessibilityLabel={title}
        onPress={dashboardUrl ? () => void openPrivately(dashboardUrl) : undefined}
      />
    </Surface>
  )
}
