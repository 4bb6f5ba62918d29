import {Trans, useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import {InlineLinkText} from '@/components/Link/Link'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {WEB_HOST} from '@/lib/links/hosts'

const TERMS = `https://${WEB_HOST}/terms`
const PRIVACY = `https://${WEB_HOST}/privacy`

export function Policies() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  return (
    <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium, reading.textStart]}>
      <Trans>
        By creating an account you agree to the{' '}
        <InlineLinkText
          disableMismatchWarning
          to={TERMS}
          label={t`Terms of service`}
          style={a.text_sm}
        >
          terms of service
        </InlineLinkText>{' '}
        and the{' '}
        <InlineLinkText
          disableMismatchWarning
          to={PRIVACY}
          label={t`Privacy policy`}
          style={a.text_sm}
        >
          privacy policy
        </InlineLinkText>
        .
      </Trans>
    </Text>
  )
}
