import type { ApiResponse } from '@/core/http';

/** The data of a good reply; nothing for any other reply or a failure, so that a model keeps what it has. */
export async function replyData<T>(request: () => Promise<ApiResponse<T> | undefined>) {
  try {
    const reply = await request();
    return reply?.code === 200 ? reply.data : undefined;
  } catch {
    return undefined;
  }
}
