import { httpClient } from '@/core/http';
import { list, read, record, text } from '@/core/read';

interface FeedbackSubmission {
  type: string;
  content: string;
  /** Addresses of the pictures, joined by ",". */
  images: string;
}

export const reqFeedback = (feedback: FeedbackSubmission) =>
  httpClient.post('/app-api/feedback/submit', feedback);

/** The lines that help after the sale. */
export const reqAfterSalePhones = () =>
  read(httpClient.get('/app-api/after-sale/list-phone'), list(record({ name: text, phone: text })));
