/*
 * Lays out avatars in their variants, the two verification badges and a line of text with a link
 * inside it. All values are fixed samples, and no picture is passed to an avatar, so each one
 * shows what it draws without one.
 */
import {View} from 'react-native'
import {InlineLinkText} from '@/components/Link/Link'
import {type AvatarType, UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {VerificationCheck} from '@/components/people/VerificationCheck/badges'
import {P} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {Line, Sample, useSay} from './pieces'

/**
 * Each kind is drawn without a name, and is used as the key as well.
 */
const types: AvatarType[] = ['user', 'labeler', 'algo', 'list']
/**
 * Handed to an avatar as its moderation, asking for the blur and the alert together.
 */
const hidden = {blur: true, alert: true}

/** Avatars, badges and links. */
export function People() {
  const say = useSay()
  return (
    <View style={a.gap_lg}>
      <Sample label="Avatars: by kind, hidden, with a story, live">
        <Line style={{...a.gap_lg, ...a.py_sm}}>
          <UserAvatar size={44} name={say('Amina', 'أمينة')} />
          {types.map(type => (
            <UserAvatar key={type} size={44} type={type} />
          ))}
          <UserAvatar size={44} moderation={hidden} />
          <UserAvatar size={44} name="Youssef" hasStory />
          <UserAvatar size={44} name="Léa" live />
        </Line>
      </Sample>
      <Line>
        <VerificationCheck verifier={false} width={18} />
        <VerificationCheck verifier width={18} />
      </Line>
      <P>
        {say('A line with ', 'سطر فيه ')}
        <InlineLinkText to="/search" label={say('a link', 'رابط')}>
          {say('a link', 'رابط')}
        </InlineLinkText>
        {say(' in its middle.', ' في وسطه.')}
      </P>
    </View>
  )
}
