import {useState} from 'react'
import {View} from 'react-native'
import {At_Stroke2_Corner0_Rounded as At} from '@/components/icons/At'
import * as TextField from '@/components/TextField'
import {atoms as a} from '@/components/theme'
import {useSay} from './pieces'

const SUFFIX = '.mirvak.example'

export function Fields() {
  const say = useSay()
  const [name, setName] = useState('amina')
  const handle = say('Handle', 'المعرّف')
  const email = say('Email', 'البريد الإلكتروني')
  return (
    <View style={a.gap_lg}>
      <View>
        <TextField.LabelText>{handle}</TextField.LabelText>
        <TextField.Root isArabic={false}>
          <TextField.Icon icon={At} />
          <TextField.Input label={handle} value={name} onChangeText={setName} />
          <TextField.SuffixText label={SUFFIX}>{SUFFIX}</TextField.SuffixText>
        </TextField.Root>
      </View>
      <View>
        <TextField.LabelText>{email}</TextField.LabelText>
        <TextField.Root isInvalid>
          <TextField.Input label={email} defaultValue="amina@" />
        </TextField.Root>
      </View>
      <TextField.Root>
        <TextField.Input
          label={say('About you', 'نبذة عنك')}
          placeholder={say('What do you make?', 'ماذا تصنع؟')}
          multiline
          numberOfLines={3}
        />
      </TextField.Root>
    </View>
  )
}
