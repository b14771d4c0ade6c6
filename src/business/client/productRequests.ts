/** A customer's requests about products. Each action has the name of its type. */

import type { Product } from "@/business/vocabulary/products";
import { BookingSource } from "@/formats/BookingSource";
import { appStore } from "@/foundation/state/appStore";
import { BusinessClientService } from "@/services/api/BusinessClientService";
import type { PageRequest, Position } from "@/services/api/business/businessApi";
import { ProfileService } from "@/services/api/ProfileService";
import { defineRequest, sendingRequest } from "@/services/requests/defineRequest";
import {
  fetchHomeProductSuggestionsSuccess,
  syncFavorite,
  toggleFavoriteProductSuccess,
  toggleHomeLoading,
} from "./clientSlice";

/**
 * Stores one page of suggestions, then passes the same products to syncFavorite, while the caller
 * gets the whole answer. Without an argument the request is an empty object, and the slice
 * receives an undefined page.
 */
export const FetchHomeProductList = sendingRequest("FetchHomeProductList", async (request: PageRequest = {}) => {
  try {
    const answer = await BusinessClientService.fetchHomeProductList(request);
    appStore.dispatch(fetchHomeProductSuggestionsSuccess({ page: request.page_number, products: answer.products }));
    appStore.dispatch(syncFavorite(answer.products));
    return answer;
  } finally {
    // Runs after success and failure alike, so a failed fetch also ends by sending false. The
    // error still reaches the caller, because nothing here catches it.
    appStore.dispatch(toggleHomeLoading(false));
  }
});

/**
 * The service method is handed over without its object, so it has to work without a receiver.
 */
export const CLIENT_GET_PRODUCT_LIST = sendingRequest(
  "CLIENT_GET_PRODUCT_LIST",
  BusinessClientService.fetchProductsInBusiness,
);

/**
 * A caller that names no source is counted as CUSTOMER.
 */
export const CLIENT_PRODUCT_DETAIL = defineRequest(
  "CLIENT_PRODUCT_DETAIL",
  ({ productId, source, latitude, longitude }: Position & { productId: string; source?: BookingSource }) =>
    BusinessClientService.fetchProductDetail({
      product_id: productId,
      view_source: source ?? BookingSource.CUSTOMER,
      latitude,
      longitude,
    }),
  {
    afterCallback({ related_products, product }) {
      // Without related products nothing is dispatched. Otherwise concat builds a new list and
      // leaves the answer unchanged: two related products and the product give three entries, and
      // a missing product adds an empty array, which leaves two.
      if (related_products) appStore.dispatch(syncFavorite(related_products.concat(product ?? [])));
    },
  },
);

export const CLIENT_PRODUCT_BOOKING_DETAIL = defineRequest(
  "CLIENT_PRODUCT_BOOKING_DETAIL",
  ({ productId, latitude, longitude, order_id }: Position & { productId: string; order_id?: string }) =>
    BusinessClientService.fetchBookingProductDetail({ product_id: productId, latitude, longitude, order_id }),
);

export const CLIENT_PRODUCT_VIEWED = defineRequest("CLIENT_PRODUCT_VIEWED", ({ productId }: { productId: string }) =>
  BusinessClientService.requestProductViewed({ product_id: productId }),
);

/**
 * The booking flag is fixed here and is not part of the argument, so callers cannot ask for
 * products that do not allow booking.
 */
export const FETCH_PRODUCTS_BY_VOUCHER_ID = defineRequest(
  "FETCH_PRODUCTS_BY_VOUCHER_ID",
  ({ voucher_id, latitude, longitude, page_count, page_number }: PageRequest & Position & { voucher_id: string }) =>
    BusinessClientService.fetchProductByVoucherId({
      voucher_id,
      only_include_allow_booking: true,
      latitude,
      longitude,
      page_count,
      page_number,
    }),
  { afterCallback: ({ products }) => appStore.dispatch(syncFavorite(products)) },
);

/**
 * Builds the handler for both actions below. The store changes only after the service has
 * answered, so a rejected request leaves the favourite in the slice as it was.
 */
const markProduct =
  (isFavorite: boolean) =>
  async ({ product }: { product: Product }) => {
    // The chosen method is called on its own in the next line, without ProfileService as its
    // receiver.
    const operation = isFavorite ? ProfileService.requestProductFavorite : ProfileService.requestProductUnFavorite;
    const answer = await operation({ product_id: product.id });
    appStore.dispatch(toggleFavoriteProductSuccess({ isFavorite, product }));
    return answer;
  };

export const CLIENT_PRODUCT_FAVORITE = defineRequest("CLIENT_PRODUCT_FAVORITE", markProduct(true));

export const CLIENT_PRODUCT_UNFAVORITE = defineRequest("CLIENT_PRODUCT_UNFAVORITE", markProduct(false));
