import { LinearGradient } from 'expo-linear-gradient';
import { useCallback, useEffect, useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { PictureViewer } from '@/components/pictures/PictureViewer';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { useCloudReturn } from '@/core/reachability';
import { getScaleWidth } from '@/core/scale';
import { keepToastsAbove } from '@/core/toast';
import { useAnswer } from '@/core/useAnswer';
import { ChatList } from './chat/ChatList';
import { createChat } from './chat/createChat';
import { FeedbackModel } from './chat/FeedbackModel';
import { InputBar } from './chat/InputBar';
import type { ChatMessage } from './chat/messages';
import { PicturesContext } from './pictures/Picture';
import { createPictureSizes } from './pictures/pictureSizes';

/** Answers questions about the app and the user's trucks. */
export default function AssistantScreen({ navigation }: ScreenProps<'AssistantScreen'>) {
  const { bottom } = useSafeAreaInsets();
  const [chat] = useState(() => createChat());
  const [picture, setPicture] = useState({ address: '', isOpen: false });
  const [disliked, setDisliked] = useState<ChatMessage>();
  const [pictures] = useState(() => ({
    sizes: createPictureSizes(),
    open: (address: string) => setPicture({ address, isOpen: true }),
  }));

  useEffect(() => {
    chat.open();
    void chat.loadEarlier();
    return chat.close;
  }, [chat]);
  useCloudReturn(
    useStore(chat.store, ({ loss }) => loss),
    chat.loadAgain,
  );
  useAnswer(chat.welcome, '');
  // The screen is still on its way out while the answer's connection is closed already.
  useEffect(() => navigation.addListener('beforeRemove', chat.close), [navigation, chat]);
  useEffect(() => pictures.sizes.trim(), [pictures]);
  useEffect(() => keepToastsAbove(getScaleWidth(54) + bottom), [bottom]);

  const dislike = useCallback(
    (message: ChatMessage) => void (chat.mayComment(message) && setDisliked(message)),
    [chat],
  );

  return (
    <Page>
      <LinearGradient
        colors={['#E4EEFF', '#F3F6FB', '#EAF6F7']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={StyleSheet.absoluteFill}
      />
      <TopBar navigation={navigation} text="栎澄AI智能助手" />
      <KeyboardAvoidingView behavior="padding" enabled={!disliked} style={styles.chat}>
        <PicturesContext value={pictures}>
          <ChatList chat={chat} onDislike={dislike} />
        </PicturesContext>
        <InputBar onSend={chat.send} />
      </KeyboardAvoidingView>
      <View style={{ height: bottom, backgroundColor: colors.white }} />
      <FeedbackModel
        open={!!disliked}
        draft={disliked && chat.draftOf(disliked.key)}
        onSubmit={(comments) => disliked && void chat.comment(disliked.key, comments)}
        onClose={() => setDisliked(undefined)}
      />
      <PictureViewer
        open={picture.isOpen}
        picture={picture.address}
        onClose={() => setPicture({ ...picture, isOpen: false })}
      />
    </Page>
  );
}

const styles = StyleSheet.create({ chat: { flex: 1 } });
